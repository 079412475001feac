#pragma once

#include <optional>
#include <vector>

#include "actors/Fwd.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// The reflexes of an average player, who notices most attacks on the hero and dodges them after a reaction time.
class Reflexes {
public:
    std::optional<Engine::Vector3> WayOut(const PlayerActor& hero);  // direction in which to dash now
    bool Waits() const;  // true while a dodged attack is still being prepared

private:
    struct Blow {
        Engine::Ref<MonsterActor> Maker;
        float Dodge = 0;  // game time of the reaction
        bool Seen = false, Dodged = false;
    };
    float Chance();  // from 0 to 1; separate from `Random`, so that the game's own draws don't change

    std::vector<Blow> m_Blows;  // attacks in preparation
    unsigned m_Chances = 1;
};

}  // namespace Ashvane
