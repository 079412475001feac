#pragma once

#include "combat/bullets/BulletDescriptor.h"
#include "combat/damage/DamageEnumerations.h"
#include "combat/damage/IDamageCreator.h"
#include "combat/damage/IDamageTaker.h"
#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "variables/VariableContainer.h"

namespace Ashvane {

// What one bullet is, whom it may hit and what its hits are like.
struct BulletOrder {
    Engine::Lease<IDamageCreator> Creator;  // who asked for it
    Ashvane::TargetFilter TargetFilter = Ashvane::TargetFilter::None;
    Ashvane::DamageType DamageType = Ashvane::DamageType::None;
    Ashvane::DamageTag DamageTag = Ashvane::DamageTag::None;
    Tables::GodType GodType = Tables::GodType::None;
    float PowerToPlayer = 1;  // see `DamageInfo` for this and the next three
    float RetreatSpeed = 0;
    bool RetreatAbsolute = false;
    bool TriggerComboKill = false;
    float Scale = 1;  // of the bullet and its hit shape
    Engine::Ref<const BulletDescriptor> Descriptor;
    Engine::Lease<VariableContainer> Variables;  // the bullet copies them
    Engine::Listener<IDamageTaker&> OnHit;       // for everybody whom the bullet has hurt

    bool IsValid() const { return Descriptor && Descriptor->IsComplete() && Variables; }
};

}  // namespace Ashvane
