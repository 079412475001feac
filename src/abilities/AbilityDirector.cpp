#include "abilities/AbilityDirector.h"

#include "engine/scene/Component.h"

namespace Ashvane {

Engine::Transform* AbilityDirector::Transform() const {
    const auto* const component = dynamic_cast<const Engine::Component*>(&m_Owner);
    return component != nullptr ? &component->GetTransform() : nullptr;
}

}  // namespace Ashvane
