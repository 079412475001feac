/*
 * Tells an ability that its owner has reflected damage: the handler subscribes to the owner's
 * reflect event and passes each one on as an empty notification.
 */
#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/PlayerActor.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_TriggerReflect {};

class AbilityNotifyListenerHandler_TriggerReflect : public AbilityNotifyListenerHandler<AbilityNotify_TriggerReflect> {
public:
    void Register() override {
        // Only a PlayerActor is subscribed to here; with another owner, Register does nothing.
        if (auto* const hero = OwnerAs<PlayerActor>()) {
            hero->OnReflectDamage += Engine::Bind<&AbilityNotifyListenerHandler_TriggerReflect::OnReflectDamage>(*this);
        }
    }

private:
    void OnReflectDamage() { Invoke({}); }
};

// The hero has reflected a hit.
class AbilityNotifyVerifier_TriggerReflect
    : public AbilityNotifyVerifierWith<AbilityNotifyListenerHandler_TriggerReflect> {};

DESCRIBE(AbilityNotifyVerifier_TriggerReflect, ());

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_TriggerReflect);

}  // namespace Ashvane
