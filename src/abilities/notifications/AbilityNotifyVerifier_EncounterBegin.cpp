/*
 * Passes the start of an encounter battle on to an ability, by listening to the event dispatcher
 * and calling Invoke with an empty notification.
 */
#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "engine/data/Kinds.h"
#include "levels/GameEvents.h"

namespace Ashvane {

struct AbilityNotify_EncounterBegin {};

class AbilityNotifyHandler_EncounterBegin : public AbilityNotifyListenerHandler<AbilityNotify_EncounterBegin> {
public:
    void Register() override {
        // The event doesn't come from an actor, so the owner isn't checked here: the type of the
        // owner makes no difference to the subscription.
        EventDispatcher<GameEvent::EncounterBattleBegin>::AddListener(
            Engine::Bind<&AbilityNotifyHandler_EncounterBegin::OnEncounterBegin>(*this));
    }

private:
    void OnEncounterBegin(const GameEvent::EncounterBattleBegin&) { Invoke({}); }
};

// The fight of a room begins.
class AbilityNotifyVerifier_EncounterBegin : public AbilityNotifyVerifierWith<AbilityNotifyHandler_EncounterBegin> {};

DESCRIBE(AbilityNotifyVerifier_EncounterBegin, ());

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_EncounterBegin);

}  // namespace Ashvane
