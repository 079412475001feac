#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/PlayerActor.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_TriggerReflect {};

// The hero has turned a hit back.
class AbilityNotifyVerifier_TriggerReflect : public AbilityNotifyVerifierOf<AbilityNotify_TriggerReflect> {
public:
    IAbilityNotifyListenerHandler& CreateHandler(IAbilityBehaviour& ability) const override;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::AbilityNotifyVerifier_TriggerReflect, ());

namespace Ashvane {

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_TriggerReflect);

class AbilityNotifyListenerHandler_TriggerReflect : public AbilityNotifyListenerHandler<AbilityNotify_TriggerReflect> {
public:
    void Register() override {
        if (auto* const hero = OwnerAs<PlayerActor>()) {
            hero->OnReflectDamage += Engine::Bind<&AbilityNotifyListenerHandler_TriggerReflect::OnReflectDamage>(*this);
        }
    }

private:
    void OnReflectDamage() { Invoke({}); }
};

IAbilityNotifyListenerHandler& AbilityNotifyVerifier_TriggerReflect::CreateHandler(IAbilityBehaviour& ability) const {
    return AbilityNotifyListenerHandler_TriggerReflect::For<AbilityNotifyListenerHandler_TriggerReflect>(ability,
                                                                                                         *this);
}

}  // namespace Ashvane
