#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/PlayerActor.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_TakeDamageAfter {};

// The hero was hurt.
class AbilityNotifyVerifier_TakeDamageAfter : public AbilityNotifyVerifierOf<AbilityNotify_TakeDamageAfter> {
public:
    IAbilityNotifyListenerHandler& CreateHandler(IAbilityBehaviour& ability) const override;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::AbilityNotifyVerifier_TakeDamageAfter, ());

namespace Ashvane {

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_TakeDamageAfter);

class AbilityNotifyListenerHandler_TakeDamageAfter
    : public AbilityNotifyListenerHandler<AbilityNotify_TakeDamageAfter> {
public:
    void Register() override {
        if (auto* const hero = OwnerAs<PlayerActor>()) {
            hero->OnTakeDamageAfter += Engine::Bind<&AbilityNotifyListenerHandler_TakeDamageAfter::OnTakeDamage>(*this);
        }
    }

private:
    void OnTakeDamage(const DamageResult&) { Invoke({}); }
};

IAbilityNotifyListenerHandler& AbilityNotifyVerifier_TakeDamageAfter::CreateHandler(IAbilityBehaviour& ability) const {
    return AbilityNotifyListenerHandler_TakeDamageAfter::For<AbilityNotifyListenerHandler_TakeDamageAfter>(ability,
                                                                                                           *this);
}

}  // namespace Ashvane
