#pragma once

#include <vector>

#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "engine/loop/Routines.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "samples/arena/Blow.h"
#include "samples/showroom/Stick.h"

namespace Ashvane {

// A fight to try: one hero against wave after wave. Stick and W A S D move him, each button and J K L has an attack.
// What he can't do by himself he does through this: skills, the player's control and the monsters' minds take its
// place.
class ArenaDriver : public Engine::Component {
public:
    struct Foe {
        int Monster = 0;  // its row
        bool Elite = false;
        float Reach = 0;     // metres from which it strikes
        float Interval = 0;  // seconds between two attacks
        Blow Attack;
    };

    int Role = 0;
    std::vector<Blow> Blows;
    std::vector<Engine::Ref<Engine::Button>> Buttons;  // one for each blow
    std::vector<Foe> Wave;
    float Distance = 0;  // of a new wave from the middle
    Engine::Ref<Stick> Pad;
    Engine::Ref<Engine::Slider> Health;
    Engine::Ref<Engine::Text> HealthText;

    PlayerActor* Hero() const { return m_Hero.Get(); }

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    struct Fighter {
        Engine::Ref<MonsterActor> Monster;
        const Foe* Kind;
        float Ready = 0;  // game time of its next attack
        Engine::RoutineHandle Attack;
    };

    void OnHeroArrived(Engine::SceneObject* object);
    void OnHeroFallen(Actor&);
    void OnHeroDead(Actor&);
    Engine::Routine RaiseHero(bool anew);
    Engine::Routine SendWaves();
    void SendWave();

    void Strike(std::size_t blow);
    void SteerHero();
    Engine::Vector3 Way() const;
    Engine::Vector3 Aim() const;
    void Drive(Fighter& fighter);
    void ShowHealth();

    Engine::Ref<PlayerActor> m_Hero;
    Engine::RoutineHandle m_Blow;
    std::vector<Fighter> m_Fighters;
};

}  // namespace Ashvane
