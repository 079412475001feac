#pragma once

#include <optional>
#include <vector>

#include "actors/Fwd.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// An average player's: most blows that are meant for him he sees coming, and some time later he gets out of their way.
class Reflexes {
public:
    std::optional<Engine::Vector3> WayOut(const PlayerActor& hero);  // where to dash right now
    bool Waits() const;                                              // what he has dodged is still to come

private:
    struct Blow {
        Engine::Ref<MonsterActor> Maker;
        float Dodge = 0;  // when; game time
        bool Seen = false, Dodged = false;
    };
    float Chance();  // 0 to 1; the game's own draws stay as they are

    std::vector<Blow> m_Blows;  // that are on their way
    unsigned m_Chances = 1;
};

}  // namespace Ashvane
