/*
 * Triggers an ability at the impact of a skill of its owner, if the type of the skill is on an
 * authored list. The handler reduces the skill to its type, which is all that Verify needs for its
 * decision.
 */
#include <algorithm>

#include "abilities/SkillDirector.h"
#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/Actor.h"
#include "data/rows/DescribeEnumerations.h"
#include "data/rows/Skill.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_SkillImpact {
    Tables::SkillType SkillType;
};

class AbilityNotifyListenerHandler_SkillImpact : public AbilityNotifyListenerHandler<AbilityNotify_SkillImpact> {
public:
    void Register() override {
        if (auto* const owner = OwnerAs<Actor>()) {
            owner->SkillDirector().OnImpact +=
                Engine::Bind<&AbilityNotifyListenerHandler_SkillImpact::OnSkillImpact>(*this);
        }
    }

private:
    void OnSkillImpact(const SkillAbility& skill) {
        // The validity check comes first, because the type is read through the configuration of
        // the skill.
        if (skill.IsValid()) Invoke({skill.Configuration()->Type});
    }
};

// A skill of the owner begins to act.
class AbilityNotifyVerifier_SkillImpact : public AbilityNotifyVerifierWith<AbilityNotifyListenerHandler_SkillImpact> {
public:
    std::vector<Tables::SkillType> ValidSkillTypes;  // only these

    // Names the list when it is empty, since Verify compares with its entries only and no skill
    // type could then pass.
    std::string_view EmptyCondition() const override { return ValidSkillTypes.empty() ? "ValidSkillTypes" : ""; }
    bool Verify(const AbilityNotify_SkillImpact& notify) const override {
        return std::ranges::find(ValidSkillTypes, notify.SkillType) != ValidSkillTypes.end();
    }
};

DESCRIBE(AbilityNotifyVerifier_SkillImpact, (), ValidSkillTypes);

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_SkillImpact);

}  // namespace Ashvane
