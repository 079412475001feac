#pragma once

#include "combat/damage/HitTraits.h"
#include "combat/damage/IDamageCreator.h"
#include "combat/damage/IDamageMaker.h"
#include "core/pools/Pinned.h"
#include "engine/base/Ref.h"
#include "engine/scene/Transform.h"
#include "variables/VariableContainer.h"

namespace Ashvane {

// Who strikes with an area hit, whom, and what its hits are like.
struct DamageDetectorOrder : HitTraits {
    Pinned<IDamageCreator> Ability;  // hears of everybody whom it reaches
    Engine::Ref<IDamageMaker> DamageMaker;
    Ashvane::TargetFilter TargetFilter = Ashvane::TargetFilter::None;
    Ashvane::DamageMaterial DamageMaterial = Ashvane::DamageMaterial::None;
    Engine::Ref<Engine::Transform> Transform;    // the caster's: the shape moves and turns with it
    Engine::Lease<VariableContainer> Variables;  // they last as long as the hit: the ability keeps its own
};

}  // namespace Ashvane
