#pragma once

#include "engine/assets/Asset.h"
#include "engine/assets/AssetAddress.h"

namespace Ashvane {

// Sounds of the wishes that belong to no screen. Nothing is heard until it is loaded.
class MiscConfiguration : public Engine::Asset {
public:
    static void PreLoad();                 // goes on in later frames; nobody waits for it
    static MiscConfiguration* Instance();  // none until then
    static void PlayLegendGodWishAppearSound();
    static void PlayGodWishGotSound();

    Engine::AssetAddress LegendGodWishAppearSound, GodWishGotSound;
};

}  // namespace Ashvane
