#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace Ashvane {

struct SimpleMusic {
    std::string FadeIn, Loop;  // the first is heard once
};

// The music of one fight after the other: calm before it, and after it again.
struct BattleMusic {
    std::string FadeIn, BeforeBattle;         // calm: once, then on and on
    std::string TriggerBattle, DuringBattle;  // a fight, the same way
    std::string FadeOut;                      // once, at its end
};

// Which music there is, by address.
class MusicConfiguration : public Engine::Asset {
public:
    SimpleMusic Login, Home;
    std::vector<BattleMusic> CommonBattleMusic;
    BattleMusic BossBattleMusic;  // from the end of the fight before the boss's room on
};

}  // namespace Ashvane
