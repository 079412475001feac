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
    // Before and during the fight: the first one plays once, the second one repeats.
    Engine::AddressOf<Engine::AudioClip> FadeIn, BeforeBattle;
    Engine::AddressOf<Engine::AudioClip> TriggerBattle, DuringBattle;
    Engine::AddressOf<Engine::AudioClip> FadeOut;  // plays once when the fight ends
};

// The addresses of all music.
class MusicConfiguration : public Engine::Asset {
public:
    SimpleMusic Login, Home;
    std::vector<BattleMusic> CommonBattleMusic;
    BattleMusic BossBattleMusic;  // begins in the room before the boss's, after its fight
};

}  // namespace Ashvane
