/*
 * Tells an ability that its owner has taken damage: the handler subscribes to the owner's event
 * and calls Invoke for each hit that it reports.
 */
#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/PlayerActor.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_TakeDamageAfter {};

class AbilityNotifyListenerHandler_TakeDamageAfter
    : public AbilityNotifyListenerHandler<AbilityNotify_TakeDamageAfter> {
public:
    void Register() override {
        if (auto* const hero = OwnerAs<PlayerActor>()) {
            hero->OnTakeDamageAfter += Engine::Bind<&AbilityNotifyListenerHandler_TakeDamageAfter::OnTakeDamage>(*this);
        }
    }

private:
    // The result of the hit is dropped, so actions get neither the amount nor the maker of the
    // damage from this notification.
    void OnTakeDamage(const DamageResult&) { Invoke({}); }
};

// The hero has taken damage.
class AbilityNotifyVerifier_TakeDamageAfter
    : public AbilityNotifyVerifierWith<AbilityNotifyListenerHandler_TakeDamageAfter> {};

DESCRIBE(AbilityNotifyVerifier_TakeDamageAfter, ());

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_TakeDamageAfter);

}  // namespace Ashvane
