/*
 * Triggers abilities on the hits that their owner deals, filtered by damage type and marks. The
 * verifier holds the authored conditions and creates a handler, which gets a copy of the
 * once-per-target switch. The handler listens to the owner's hits and, if the switch is on,
 * remembers which skill has struck which actor. The end of a skill or the start of a dash makes
 * the handler forget the entries of that skill.
 */
#include <algorithm>
#include <utility>

#include "abilities/AbilityAsset.h"
#include "abilities/DashDirector.h"
#include "abilities/SkillDirector.h"
#include "abilities/kinds/IAbilityOfSkill.h"
#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/PlayerActor.h"
#include "combat/bullets/Bullet.h"
#include "combat/damage/DescribeDamageEnumerations.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_MakeDamage {
    // Refers to the result that the damage event passes in, so a notification must not be kept
    // beyond that event.
    const Ashvane::DamageResult& DamageResult;

    Engine::Tracked* Target() const { return dynamic_cast<Engine::Tracked*>(DamageResult.DamageTaker.Get()); }
};

// The owner hits an actor, which is the target.
class AbilityNotifyVerifier_MakeDamage : public AbilityNotifyVerifierOf<AbilityNotify_MakeDamage> {
public:
    struct Verifier {
        Ashvane::DamageType DamageType = Ashvane::DamageType::None;  // None: hits of any type
        Ashvane::DamageTag DamageTag = Ashvane::DamageTag::None;     // the hit has all of these marks

        // Both conditions must hold. With a DamageType set, a hit of another type fails whatever
        // its marks are; with None, the marks alone decide.
        bool Fits(const DamageResult& result) const {
            return (DamageType == Ashvane::DamageType::None || DamageType == result.DamageType) &&
                   DamageTagExtension::HasTag(result.DamageTag, DamageTag);
        }
    };

    bool TriggerOnceBySameAbilityToSameTarget = false;  // one use of a skill triggers once for each target
    std::vector<Verifier> Verifiers;                    // the hit fits at least one of these

    IAbilityNotifyListenerHandler& CreateHandler(IAbilityBehaviour& ability) const override;
    // Without entries, any_of in Verify is false for every hit, so the empty list is reported by
    // name.
    std::string_view EmptyCondition() const override { return Verifiers.empty() ? "Verifiers" : ""; }
    bool Verify(const AbilityNotify_MakeDamage& notify) const override {
        return std::ranges::any_of(Verifiers, [&](const Verifier& v) { return v.Fits(notify.DamageResult); });
    }
};

DESCRIBE(AbilityNotifyVerifier_MakeDamage::Verifier, (), DamageType, DamageTag);
DESCRIBE(AbilityNotifyVerifier_MakeDamage, (), TriggerOnceBySameAbilityToSameTarget, Verifiers);

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_MakeDamage);

class AbilityNotifyListenerHandler_MakeDamage : public AbilityNotifyListenerHandler<AbilityNotify_MakeDamage> {
public:
    void Register() override {
        auto* const owner = OwnerAs<Actor>();
        if (owner == nullptr) return;
        owner->OnMakeDamage += Engine::Bind<&AbilityNotifyListenerHandler_MakeDamage::OnMakeDamage>(*this);
        // The switch is read here, so it must be set before Register. Without it no pairs are
        // stored, and the events that clear them aren't needed.
        if (!m_TriggerOnceBySameAbilityToSameTarget) return;
        owner->SkillDirector().OnEnd += Engine::Bind<&AbilityNotifyListenerHandler_MakeDamage::OnSkillEnd>(*this);
        if (auto* const hero = dynamic_cast<PlayerActor*>(owner)) {
            hero->Dash().OnDashBegin += Engine::Bind<&AbilityNotifyListenerHandler_MakeDamage::OnDashBegin>(*this);
        }
    }
    // Pairs left over from one ability would otherwise suppress first hits if the handler is used
    // again.
    void Dispose() override { m_AbilityCounter.clear(); }

    bool m_TriggerOnceBySameAbilityToSameTarget = false;

private:
    void OnMakeDamage(const DamageResult& result) {
        const auto* const target = dynamic_cast<const Actor*>(result.DamageTaker.Get());
        // Hits on anything but an Actor are dropped. IsFirst also records the hit, so it must run
        // just once for each hit, and only with the switch on.
        if (target != nullptr && (!m_TriggerOnceBySameAbilityToSameTarget || IsFirst(result, *target))) {
            Invoke({result});
        }
    }
    // Hits that don't come from a skill always count as first.
    bool IsFirst(const DamageResult& result, const Actor& target) {
        const IDamageCreator* creator = result.DamageCreator.Get();
        // A bullet stands in for whatever created it, so that several bullets of one skill count
        // as the same skill.
        if (const auto* const bullet = dynamic_cast<const Bullet*>(creator)) creator = bullet->Creator();
        const auto* const ability = dynamic_cast<const IAbilityBehaviour*>(creator);
        if (ability == nullptr || dynamic_cast<const IAbilityOfSkill*>(ability) == nullptr) return true;
        const std::pair struck(ability->AbilityAsset().ID, target.InstanceId());
        // If skill 7 hits actor 3 twice and then actor 4, the pairs (7, 3) and (7, 4) are stored,
        // and only the second hit on actor 3 is refused.
        if (std::ranges::find(m_AbilityCounter, struck) != m_AbilityCounter.end()) return false;
        m_AbilityCounter.push_back(struck);
        return true;
    }
    void OnSkillEnd(const SkillAbility& skill) { CountAnew(skill.ID); }
    // The skill director doesn't know the dash.
    void OnDashBegin(Engine::Vector3) { CountAnew(OwnerAs<PlayerActor>()->Dash().Ability().ID()); }
    // Removes the pairs of this skill for all targets and keeps those of other skills, which may
    // still be running.
    void CountAnew(int skill) {
        std::erase_if(m_AbilityCounter, [&](const auto& struck) { return struck.first == skill; });
    }

    std::vector<std::pair<int, int>> m_AbilityCounter;  // ids of skills, and of the actors that they have hit
};

IAbilityNotifyListenerHandler& AbilityNotifyVerifier_MakeDamage::CreateHandler(IAbilityBehaviour& ability) const {
    using Handler = AbilityNotifyListenerHandler_MakeDamage;
    Handler& handler = Handler::For<Handler>(ability, *this);
    // Set on each call, because a handler from the pool may still hold the switch of another
    // verifier.
    handler.m_TriggerOnceBySameAbilityToSameTarget = TriggerOnceBySameAbilityToSameTarget;
    return handler;
}

}  // namespace Ashvane
