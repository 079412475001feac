#pragma once

#include "combat/damage/HitTraits.h"
#include "combat/damage/IDamageCreator.h"
#include "combat/damage/IDamageMaker.h"
#include "core/pools/Pinned.h"
#include "engine/base/Ref.h"
#include "engine/scene/Transform.h"
#include "variables/VariableContainer.h"

namespace Ashvane {

// The caster, the targets and the properties of an area hit.
struct DamageDetectorOrder : HitTraits {
    Pinned<IDamageCreator> Ability;  // notified of every target reached
    Engine::Ref<IDamageMaker> DamageMaker;
    Ashvane::TargetFilter TargetFilter = Ashvane::TargetFilter::None;
    Ashvane::DamageMaterial DamageMaterial = Ashvane::DamageMaterial::None;
    Engine::Ref<Engine::Transform> Transform;    // the caster's transform: the shape moves and turns with it
    Engine::Lease<VariableContainer> Variables;  // kept alive by the ability for as long as the area hit lasts
};

}  // namespace Ashvane
