#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/assets/AssetAddress.h"
#include "engine/audio/Fwd.h"

namespace Ashvane {

struct SimpleMusic {
    Engine::AddressOf<Engine::AudioClip> FadeIn, Loop;  // `FadeIn` plays once, then `Loop` repeats
};

// The music before, during and after one fight.
struct BattleMusic {
    Engine::AddressOf<Engine::AudioClip> FadeIn,
        BeforeBattle;  // before the fight: the first plays once, the second repeats
    Engine::AddressOf<Engine::AudioClip> TriggerBattle, DuringBattle;  // the same during the fight
    Engine::AddressOf<Engine::AudioClip> FadeOut;                      // plays once when the fight ends
};

// The addresses of all music.
class MusicConfiguration : public Engine::Asset {
public:
    SimpleMusic Login, Home;
    std::vector<BattleMusic> CommonBattleMusic;
    BattleMusic BossBattleMusic;  // begins in the room before the boss's, after its fight
};

}  // namespace Ashvane
