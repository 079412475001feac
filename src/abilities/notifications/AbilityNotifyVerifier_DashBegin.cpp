/*
 * Turns the start of a dash into a notification for an ability: Register subscribes to the dash
 * event of the owner, and each event goes on to Invoke without any data.
 */
#include "abilities/DashDirector.h"
#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/PlayerActor.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_DashBegin {};

class AbilityNotifyListenerHandler_DashBegin : public AbilityNotifyListenerHandler<AbilityNotify_DashBegin> {
public:
    void Register() override {
        // An owner that isn't a PlayerActor gets no subscription, so the trigger stays silent for
        // it.
        if (auto* const hero = OwnerAs<PlayerActor>()) {
            hero->Dash().OnDashBegin += Engine::Bind<&AbilityNotifyListenerHandler_DashBegin::OnDashBegin>(*this);
        }
    }

private:
    void OnDashBegin(Engine::Vector3) { Invoke({}); }
};

// The hero begins to dash.
class AbilityNotifyVerifier_DashBegin : public AbilityNotifyVerifierWith<AbilityNotifyListenerHandler_DashBegin> {};

DESCRIBE(AbilityNotifyVerifier_DashBegin, ());

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_DashBegin);

}  // namespace Ashvane
