#include "abilities/IAbilityBehaviour.h"

#include "abilities/AbilityDirector.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

std::optional<Engine::Vector3> IAbilityBehaviour::PushDirection() const {
    const Engine::Transform* const owner = Director().Transform();
    return owner != nullptr ? std::optional(owner->Forward()) : std::nullopt;
}

}  // namespace Ashvane
