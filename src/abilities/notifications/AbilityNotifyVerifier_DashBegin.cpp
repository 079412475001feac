#include "abilities/DashDirector.h"
#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/PlayerActor.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_DashBegin {};

// The hero begins to dash.
class AbilityNotifyVerifier_DashBegin : public AbilityNotifyVerifierOf<AbilityNotify_DashBegin> {
public:
    IAbilityNotifyListenerHandler& CreateHandler(IAbilityBehaviour& ability) const override;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::AbilityNotifyVerifier_DashBegin, ());

namespace Ashvane {

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_DashBegin);

class AbilityNotifyListenerHandler_DashBegin : public AbilityNotifyListenerHandler<AbilityNotify_DashBegin> {
public:
    void Register() override {
        if (auto* const hero = OwnerAs<PlayerActor>()) {
            hero->Dash().OnDashBegin += Engine::Bind<&AbilityNotifyListenerHandler_DashBegin::OnDashBegin>(*this);
        }
    }

private:
    void OnDashBegin(Engine::Vector3) { Invoke({}); }
};

IAbilityNotifyListenerHandler& AbilityNotifyVerifier_DashBegin::CreateHandler(IAbilityBehaviour& ability) const {
    return AbilityNotifyListenerHandler_DashBegin::For<AbilityNotifyListenerHandler_DashBegin>(ability, *this);
}

}  // namespace Ashvane
