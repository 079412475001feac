#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/Actor.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_TakeDamageBefore {
    const Ashvane::DamageResult& DamageResult;

    Engine::Tracked* Target() const { return dynamic_cast<Engine::Tracked*>(DamageResult.DamageMaker.Get()); }
};

// A hit has reached the owner, whatever then becomes of it. The target is whoever has struck.
class AbilityNotifyVerifier_TakeDamageBefore : public AbilityNotifyVerifierOf<AbilityNotify_TakeDamageBefore> {
public:
    IAbilityNotifyListenerHandler& CreateHandler(IAbilityBehaviour& ability) const override;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::AbilityNotifyVerifier_TakeDamageBefore, ());

namespace Ashvane {

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_TakeDamageBefore);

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

IAbilityNotifyListenerHandler& AbilityNotifyVerifier_TakeDamageBefore::CreateHandler(IAbilityBehaviour& ability) const {
    return AbilityNotifyListenerHandler_TakeDamageBefore::For<AbilityNotifyListenerHandler_TakeDamageBefore>(ability,
                                                                                                             *this);
}

}  // namespace Ashvane
