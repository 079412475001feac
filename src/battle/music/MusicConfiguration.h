#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/assets/AssetAddress.h"

namespace Ashvane {

struct SimpleMusic {
    Engine::AssetAddress FadeIn, Loop;  // `FadeIn` plays once, then `Loop` repeats
};

// The music before, during and after one fight.
struct BattleMusic {
    Engine::AssetAddress FadeIn, BeforeBattle;         // before the fight: the first plays once, the second repeats
    Engine::AssetAddress TriggerBattle, DuringBattle;  // the same during the fight
    Engine::AssetAddress FadeOut;                      // plays once when the fight ends
};

// The addresses of all music.
class MusicConfiguration : public Engine::Asset {
public:
    SimpleMusic Login, Home;
    std::vector<BattleMusic> CommonBattleMusic;
    BattleMusic BossBattleMusic;  // begins in the room before the boss's, after its fight
};

}  // namespace Ashvane
