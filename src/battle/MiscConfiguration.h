#pragma once

#include "engine/assets/Asset.h"
#include "engine/assets/AssetAddress.h"
#include "engine/audio/Fwd.h"

namespace Ashvane {

// Sounds of wishes that belong to no particular screen. Nothing is played until it is loaded.
class MiscConfiguration : public Engine::Asset {
public:
    static void PreLoad();                 // loads over several frames; nothing waits for it
    static MiscConfiguration* Instance();  // none until it is loaded
    static void PlayLegendGodWishAppearSound();
    static void PlayGodWishGotSound();

    Engine::AddressOf<Engine::AudioClip> LegendGodWishAppearSound, GodWishGotSound;
};

}  // namespace Ashvane
