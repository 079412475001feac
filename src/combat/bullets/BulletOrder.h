#pragma once

#include "combat/bullets/BulletDescriptor.h"
#include "combat/damage/HitTraits.h"
#include "combat/damage/IDamageCreator.h"
#include "combat/damage/IDamageTaker.h"
#include "core/pools/Pinned.h"
#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "variables/VariableContainer.h"

namespace Ashvane {

// All properties of a bullet to emit: its kind, its targets and what its hits are like.
struct BulletOrder : HitTraits {
    Pinned<IDamageCreator> Creator;  // the ability or trap that emits the bullet
    Ashvane::TargetFilter TargetFilter = Ashvane::TargetFilter::None;
    float Scale = 1;  // size of the bullet and its hit shape
    Engine::Ref<const BulletDescriptor> Descriptor;
    Engine::Lease<VariableContainer> Variables;  // the bullet makes its own copy
    Engine::Listener<IDamageTaker&> OnHit;       // called for every target that the bullet has hurt

    bool IsValid() const { return Descriptor && Descriptor->IsComplete() && Variables; }
};

}  // namespace Ashvane
