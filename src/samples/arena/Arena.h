#pragma once

#include <vector>

#include "actors/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "engine/loop/Routines.h"
#include "engine/physics/Fwd.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// A fight to try: wave after wave, from the first again after the last. It does what rooms and screens do in a run. An
// `ArenaOrder` says what else somebody wants to see.
class Arena : public Engine::Component {
public:
    struct Foe {
        int Monster = 0;  // its row
        int Count = 1;
        bool Elite = false;
        bool Strolls = false;  // until it notices the hero
    };

    int Role = 0;  // the hero's
    std::vector<std::vector<Foe>> Waves;
    float Distance = 0;                  // of a new wave from the middle
    Engine::Ref<Engine::Collider> View;  // where the camera may be

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    void OnHeroArrived();
    void OnHeroFallen(Actor& hero);
    void OnHeroDead(Actor& hero);
    Engine::Routine RaiseHero();
    Engine::Routine BearHero();

    Engine::Routine Fight();
    void SendWave(const std::vector<Foe>& wave);
    void Greet(MonsterActor& monster);
    static Engine::Routine WakeBoss(Engine::Ref<MonsterActor> boss);

    Engine::RoutineHandle m_Fight;
    bool m_Scanned = false;
};

}  // namespace Ashvane
