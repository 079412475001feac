#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/assets/AssetAddress.h"

namespace Ashvane {

struct SimpleMusic {
    Engine::AssetAddress FadeIn, Loop;  // the first is heard once
};

// The music of one fight after the other: calm before it, and after it again.
struct BattleMusic {
    Engine::AssetAddress FadeIn, BeforeBattle;         // calm: once, then on and on
    Engine::AssetAddress TriggerBattle, DuringBattle;  // a fight, the same way
    Engine::AssetAddress FadeOut;                      // once, at its end
};

// Which music there is, by address.
class MusicConfiguration : public Engine::Asset {
public:
    SimpleMusic Login, Home;
    std::vector<BattleMusic> CommonBattleMusic;
    BattleMusic BossBattleMusic;  // from the end of the fight before the boss's room on
};

}  // namespace Ashvane
