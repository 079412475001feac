#pragma once

namespace Ashvane {

// The attributes of an actor, which abilities can change.
enum class AttributeType {
    CurrentHealth,
    MaxHealth,
    MaxReliveCount,
    LeftReliveCount,
    MitigateOfActor,  // the share of damage by actors that is subtracted; the next one is for traps
    MitigateOfTrap,
    GodEnergyMultiplier,
    EvadeProbability,
    MoveSpeedMultiplier,
    DashDistanceMultiplier,
    MaxDashCount,
    GodEnergyRecover,
    GodEnergy,
    MaxGodEnergy,
    GodEnergyMultiplierOfMakeDamage,
    GodEnergyMultiplierOfCirt,
    GodEnergyMultiplierOfTakeDamage,
    ReflectPower,
    RetreatPower,  // the additional share of damage when this actor knocks others into something
    DamageToShieldAddition
};

class AttributeExtension {
public:
    static constexpr bool IsInteger(AttributeType attribute) {
        switch (attribute) {
            case AttributeType::CurrentHealth:
            case AttributeType::MaxHealth:
            case AttributeType::MaxReliveCount:
            case AttributeType::LeftReliveCount:
            case AttributeType::MaxDashCount:
            case AttributeType::GodEnergy:
            case AttributeType::MaxGodEnergy:
                return true;
            default:
                return false;
        }
    }
    // The attribute that is the upper limit of another one; false when there is none.
    static constexpr bool TryGetLimit(AttributeType attribute, AttributeType& limit) {
        switch (attribute) {
            case AttributeType::CurrentHealth:
                limit = AttributeType::MaxHealth;
                return true;
            case AttributeType::LeftReliveCount:
                limit = AttributeType::MaxReliveCount;
                return true;
            case AttributeType::GodEnergy:
                limit = AttributeType::MaxGodEnergy;
                return true;
            default:
                limit = {};
                return false;
        }
    }
};

}  // namespace Ashvane
