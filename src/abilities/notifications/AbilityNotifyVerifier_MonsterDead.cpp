#include "abilities/notifications/AbilityNotifyListenerHandler.h"
#include "actors/MonsterActor.h"
#include "battle/GameEvents.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct AbilityNotify_MonsterDead {
    Ashvane::MonsterActor* MonsterActor;

    Engine::Tracked* Target() const { return MonsterActor; }
};

// A monster dies, whoever has killed it. It is the target.
class AbilityNotifyVerifier_MonsterDead : public AbilityNotifyVerifierOf<AbilityNotify_MonsterDead> {
public:
    IAbilityNotifyListenerHandler& CreateHandler(IAbilityBehaviour& ability) const override;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::AbilityNotifyVerifier_MonsterDead, ());

namespace Ashvane {

CONTENT_KIND(AbilityNotifyVerifier, AbilityNotifyVerifier_MonsterDead);

class AbilityNotifyListenerHandler_MonsterDead : public AbilityNotifyListenerHandler<AbilityNotify_MonsterDead> {
public:
    void Register() override {
        EventDispatcher<GameEvent::MonsterDeadBegin>::AddListener(
            Engine::Bind<&AbilityNotifyListenerHandler_MonsterDead::OnMonsterDead>(*this));
    }

private:
    void OnMonsterDead(const GameEvent::MonsterDeadBegin& event) { Invoke({event.Monster}); }
};

IAbilityNotifyListenerHandler& AbilityNotifyVerifier_MonsterDead::CreateHandler(IAbilityBehaviour& ability) const {
    return AbilityNotifyListenerHandler_MonsterDead::For<AbilityNotifyListenerHandler_MonsterDead>(ability, *this);
}

}  // namespace Ashvane
