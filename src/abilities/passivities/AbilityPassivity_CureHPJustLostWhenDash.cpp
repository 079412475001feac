/*
 * Heals the hero on a dash that follows a hit closely enough. The effect notes time and damage of
 * the latest hit; a dash within the threshold turns a share of that damage into health and then
 * clears the note, so that one hit is cured at most once.
 */
#include <limits>

#include "abilities/DashDirector.h"
#include "abilities/passivities/AbilityPassivity.h"
#include "abilities/passivities/PassivityEffect.h"
#include "actors/PlayerActor.h"
#include "engine/base/ListenerGroup.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "variables/DescribeVariables.h"

namespace Ashvane {

// A dash soon after a hit restores a share of the health that the hit has cost the hero.
class AbilityPassivity_CureHPJustLostWhenDash : public AbilityPassivity {
public:
    float TimeThreshold = 0;  // seconds of game time
    Variable CurePercent;     // the share, 0 to 1

    void Enable(IAbilityBehaviour& behaviour) const override;

private:
    class Effect;
};

DESCRIBE(AbilityPassivity_CureHPJustLostWhenDash, (), TimeThreshold, CurePercent);

CONTENT_KIND(AbilityPassivity, AbilityPassivity_CureHPJustLostWhenDash);

class AbilityPassivity_CureHPJustLostWhenDash::Effect : public PassivityEffect {
public:
    void Begin(const AbilityPassivity_CureHPJustLostWhenDash& passivity, PlayerActor& hero) {
        m_Passivity = &passivity;
        m_Hero = &hero;
        // Clears the note before the listeners are added, so that a dash before the first hit
        // cures nothing.
        Forget();
        hero.OnTakeDamageAfter += m_Listeners.Bind<&Effect::OnTakeDamage>(*this);
        hero.Dash().OnDashBegin += m_Listeners.Bind<&Effect::OnDash>(*this);
    }

protected:
    void Undo() override { m_Listeners.End(); }

private:
    void OnTakeDamage(const DamageResult& result) {  // only the latest hit counts
        m_LossTime = Engine::Time::Now();
        m_Loss = result.Damage;
    }
    void OnDash(Engine::Vector3) {
        // The limit itself still counts: with a threshold of 2, a hit at second 10 can be cured by
        // a dash at second 12, but not at 12.5.
        if (Engine::Time::Now() > m_LossTime + m_Passivity->TimeThreshold) return;
        AttributeProperty& attributes = m_Hero->Attribute();
        // A loss of 40 and a share of 0.25 give 10, so a health of 50 is set to 60.
        const float cure = m_Loss * m_Passivity->CurePercent.FloatValue(Ability().Variables());
        attributes.SetValue(AttributeType::CurrentHealth, attributes.GetValue(AttributeType::CurrentHealth) + cure);
        Forget();
    }
    void Forget() {
        // The lowest float keeps the sum in OnDash far below the current time, so the dash returns
        // early.
        m_LossTime = std::numeric_limits<float>::lowest();
        m_Loss = 0;
    }

    const AbilityPassivity_CureHPJustLostWhenDash* m_Passivity = nullptr;
    PlayerActor* m_Hero = nullptr;  // outlives the abilities
    Engine::ListenerGroup m_Listeners;
    float m_LossTime = 0, m_Loss = 0;
};

void AbilityPassivity_CureHPJustLostWhenDash::Enable(IAbilityBehaviour& behaviour) const {
    auto* const hero = behaviour.OwnerAs<PlayerActor>();
    if (hero != nullptr) PassivityEffect::For<Effect>(behaviour).Begin(*this, *hero);
}

}  // namespace Ashvane
