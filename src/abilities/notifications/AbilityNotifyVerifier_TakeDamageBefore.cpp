#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/Actor.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_TakeDamageBefore {
    const Ashvane::DamageResult& DamageResult;

    Engine::Tracked* Target() const { return dynamic_cast<Engine::Tracked*>(DamageResult.DamageMaker.Get()); }
};

class AbilityNotifyListenerHandler_TakeDamageBefore
    : public AbilityNotifyListenerHandler<AbilityNotify_TakeDamageBefore> {
public:
    void Register() override {
        if (auto* const owner = OwnerAs<Actor>()) {
            owner->OnTakeDamageBefore +=
                Engine::Bind<&AbilityNotifyListenerHandler_TakeDamageBefore::OnTakeDamage>(*this);
        }
    }

private:
    void OnTakeDamage(const DamageResult& result) { Invoke({result}); }
};

// A hit has reached the owner, also one that does no damage in the end. The target is the maker of the hit.
class AbilityNotifyVerifier_TakeDamageBefore
    : public AbilityNotifyVerifierWith<AbilityNotifyListenerHandler_TakeDamageBefore> {};

DESCRIBE(AbilityNotifyVerifier_TakeDamageBefore, ());

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_TakeDamageBefore);

}  // namespace Ashvane
