/*
 * Turns the owner's surplus move speed into extra damage for its other abilities. Enable finds the
 * owner and starts a pooled Effect, which hooks itself to the DamagePower variable of those
 * abilities. The speed is looked up at every reading of that variable, so a change of speed counts
 * without any notification.
 */
#include <algorithm>

#include "abilities/passivities/AbilityPassivity.h"
#include "abilities/passivities/VariableEffect.h"
#include "actors/Actor.h"
#include "engine/data/Kinds.h"
#include "variables/DescribeVariables.h"

namespace Ashvane {

// Raises the damage of the owner's other abilities while the owner moves faster than normal.
class AbilityPassivity_SpeedToDamagePower : public AbilityPassivity {
public:
    static constexpr std::string_view DamagePower = "DamagePower";  // the variable that is raised

    Variable ConversionRote = 1;

    void Enable(IAbilityBehaviour& behaviour) const override;

private:
    class Effect;
};

DESCRIBE(AbilityPassivity_SpeedToDamagePower, (), ConversionRote);

CONTENT_KIND(AbilityPassivity, AbilityPassivity_SpeedToDamagePower);

class AbilityPassivity_SpeedToDamagePower::Effect : public VariableEffect {
public:
    void Begin(const AbilityPassivity_SpeedToDamagePower& passivity, const Actor& owner) {
        m_Passivity = &passivity;
        m_Owner = &owner;
        Spread();
    }

protected:
    std::string_view VariableName() const override { return DamagePower; }
    float Addition() const override {
        const float speed = m_Owner->Attribute().GetValue(AttributeType::MoveSpeedMultiplier);
        // Only the part above 1 counts: speed 1.3 with a rate of 2 adds about 0.6, while speed 0.8
        // adds 0 instead of lowering the damage.
        return std::max(speed - 1, 0.0f) * m_Passivity->ConversionRote.FloatValue(Ability().Variables());
    }

private:
    const AbilityPassivity_SpeedToDamagePower* m_Passivity = nullptr;
    const Actor* m_Owner = nullptr;  // outlives the abilities
};

void AbilityPassivity_SpeedToDamagePower::Enable(IAbilityBehaviour& behaviour) const {
    const auto* const owner = behaviour.OwnerAs<const Actor>();
    // Checked before an effect is taken from the pool, so an owner that is no Actor leaves nothing
    // to undo.
    if (owner != nullptr) PassivityEffect::For<Effect>(behaviour).Begin(*this, *owner);
}

}  // namespace Ashvane
