#include <algorithm>

#include "abilities/SkillDirector.h"
#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/Actor.h"
#include "data/rows/DescribeEnumerations.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_SkillImpact {
    Tables::SkillType SkillType;
};

// A skill of its owner strikes.
class AbilityNotifyVerifier_SkillImpact : public AbilityNotifyVerifierOf<AbilityNotify_SkillImpact> {
public:
    std::vector<Tables::SkillType> ValidSkillTypes;  // only these

    IAbilityNotifyListenerHandler& CreateHandler(IAbilityBehaviour& ability) const override;
    bool Verify(const AbilityNotify_SkillImpact& notify) const override {
        return std::ranges::find(ValidSkillTypes, notify.SkillType) != ValidSkillTypes.end();
    }
};

}  // namespace Ashvane

DESCRIBE(Ashvane::AbilityNotifyVerifier_SkillImpact, (), ValidSkillTypes);

namespace Ashvane {

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_SkillImpact);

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
        if (skill.IsValid()) Invoke({skill.Configuration()->Type});
    }
};

IAbilityNotifyListenerHandler& AbilityNotifyVerifier_SkillImpact::CreateHandler(IAbilityBehaviour& ability) const {
    return AbilityNotifyListenerHandler_SkillImpact::For<AbilityNotifyListenerHandler_SkillImpact>(ability, *this);
}

}  // namespace Ashvane
