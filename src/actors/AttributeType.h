#pragma once

namespace Ashvane {

// The numbers that an actor is made of, and that abilities change.
enum class AttributeType {
    CurrentHealth,
    MaxHealth,
    MaxReliveCount,
    LeftReliveCount,
    MitigateOfActor,  // the share of their damage that is taken off, here and in the next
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
    RetreatPower,  // added to the damage of those whom he knocks into something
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
    // Some are never more than another one.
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
