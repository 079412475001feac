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

// What one bullet is, whom it may hit and what its hits are like.
struct BulletOrder : HitTraits {
    Pinned<IDamageCreator> Creator;  // who asked for it
    Ashvane::TargetFilter TargetFilter = Ashvane::TargetFilter::None;
    float Scale = 1;  // of the bullet and its hit shape
    Engine::Ref<const BulletDescriptor> Descriptor;
    Engine::Lease<VariableContainer> Variables;  // the bullet copies them
    Engine::Listener<IDamageTaker&> OnHit;       // for everybody whom the bullet has hurt

    bool IsValid() const { return Descriptor && Descriptor->IsComplete() && Variables; }
};

}  // namespace Ashvane
