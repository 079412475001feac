/*
 * Lets an ability react when a dash is over: the handler subscribes to the end event of the
 * owner's dash and answers each event with an empty notification.
 */
#include "abilities/DashDirector.h"
#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/PlayerActor.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_DashEnd {};

class AbilityNotifyListenerHandler_DashEnd : public AbilityNotifyListenerHandler<AbilityNotify_DashEnd> {
public:
    void Register() override {
        // The cast gives null for owners of other types; nothing is subscribed for them.
        if (auto* const hero = OwnerAs<PlayerActor>()) {
            hero->Dash().OnDashEnd += Engine::Bind<&AbilityNotifyListenerHandler_DashEnd::OnDashEnd>(*this);
        }
    }

private:
    void OnDashEnd() { Invoke({}); }
};

// A dash of the hero ends.
class AbilityNotifyVerifier_DashEnd : public AbilityNotifyVerifierWith<AbilityNotifyListenerHandler_DashEnd> {};

DESCRIBE(AbilityNotifyVerifier_DashEnd, ());

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_DashEnd);

}  // namespace Ashvane
