/*
 * Tells an ability that a monster begins to die. The handler listens to the event dispatcher and
 * wraps the monster of each event in a notification, which offers it as the target.
 */
#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/MonsterActor.h"
#include "battle/GameEvents.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_MonsterDead {
    Ashvane::MonsterActor* MonsterActor;

    Engine::Tracked* Target() const { return MonsterActor; }
};

class AbilityNotifyListenerHandler_MonsterDead : public AbilityNotifyListenerHandler<AbilityNotify_MonsterDead> {
public:
    void Register() override {
        // Subscribes with the dispatcher rather than with the owner, so the owner needs no part in
        // the death.
        EventDispatcher<GameEvent::MonsterDeadBegin>::AddListener(
            Engine::Bind<&AbilityNotifyListenerHandler_MonsterDead::OnMonsterDead>(*this));
    }

private:
    void OnMonsterDead(const GameEvent::MonsterDeadBegin& event) { Invoke({event.Monster}); }
};

// A monster dies, whatever the cause. The monster is the target.
class AbilityNotifyVerifier_MonsterDead : public AbilityNotifyVerifierWith<AbilityNotifyListenerHandler_MonsterDead> {};

DESCRIBE(AbilityNotifyVerifier_MonsterDead, ());

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_MonsterDead);

}  // namespace Ashvane
