#pragma once

#include <vector>

#include "actors/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "engine/loop/Routines.h"
#include "engine/physics/Fwd.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// An endless fight for trials: wave after wave, starting again after the last. It replaces the rooms and screens of a
// run. An `ArenaOrder` can change the hero, the monsters, wishes and buffs.
class Arena : public Engine::Component {
public:
    struct Foe {
        int Monster = 0;  // id of its Monster row
        int Count = 1;
        bool Elite = false;
        bool Strolls = false;  // walks around until it notices the hero
    };

    int Role = 0;  // id of the hero's Role row
    std::vector<std::vector<Foe>> Waves;
    float Distance = 0;                  // metres of a new wave from the middle
    Engine::Ref<Engine::Collider> View;  // where the camera can be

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
