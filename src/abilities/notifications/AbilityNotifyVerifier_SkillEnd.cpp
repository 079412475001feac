/*
 * Triggers an ability when a skill of its owner ends, if the type of the skill is on an authored
 * list. The handler takes the type from the skill's configuration and passes it to Invoke; Verify
 * looks it up in the list.
 */
#include <algorithm>

#include "abilities/SkillDirector.h"
#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/Actor.h"
#include "data/rows/DescribeEnumerations.h"
#include "data/rows/Skill.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_SkillEnd {
    Tables::SkillType SkillType;
};

class AbilityNotifyListenerHandler_SkillEnd : public AbilityNotifyListenerHandler<AbilityNotify_SkillEnd> {
public:
    void Register() override {
        if (auto* const owner = OwnerAs<Actor>()) {
            owner->SkillDirector().OnEnd += Engine::Bind<&AbilityNotifyListenerHandler_SkillEnd::OnSkillEnd>(*this);
        }
    }

private:
    void OnSkillEnd(const SkillAbility& skill) {
        // The configuration is read only from a valid skill; the end of any other skill goes
        // unnoticed.
        if (skill.IsValid()) Invoke({skill.Configuration()->Type});
    }
};

// A skill of the owner ends.
class AbilityNotifyVerifier_SkillEnd : public AbilityNotifyVerifierWith<AbilityNotifyListenerHandler_SkillEnd> {
public:
    std::vector<Tables::SkillType> ValidSkillTypes;  // only these

    // An empty list doesn't mean all types: Verify then finds nothing and refuses each skill.
    std::string_view EmptyCondition() const override { return ValidSkillTypes.empty() ? "ValidSkillTypes" : ""; }
    bool Verify(const AbilityNotify_SkillEnd& notify) const override {
        return std::ranges::find(ValidSkillTypes, notify.SkillType) != ValidSkillTypes.end();
    }
};

DESCRIBE(AbilityNotifyVerifier_SkillEnd, (), ValidSkillTypes);

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_SkillEnd);

}  // namespace Ashvane
