/*
 * Loads the asset with the wish sounds and plays them on request. PreLoad passes the loaded asset
 * to Keep, which stores it per world, and Instance reads it from there.
 */
#include "battle/MiscConfiguration.h"

#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "engine/assets/AssetReferences.h"
#include "engine/assets/Held.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Kinds.h"
#include "sounds/AudioSystem.h"

DESCRIBE(Ashvane::MiscConfiguration, (), LegendGodWishAppearSound, GodWishGotSound);

namespace Ashvane {

CONTENT_KIND(Engine::Asset, MiscConfiguration);

struct LoadedMiscConfiguration {
    Engine::Held<MiscConfiguration> Asset;
};

namespace {

void Keep(MiscConfiguration* loaded) { Engine::PerWorld<LoadedMiscConfiguration>().Asset = Engine::Held(loaded); }

// Takes a pointer to a member rather than the sound itself, so that the field is read only after
// the asset is known to be there. A sound requested earlier is dropped, not played later.
void Play(Engine::AddressOf<Engine::AudioClip> MiscConfiguration::* sound) {
    if (const auto* const loaded = MiscConfiguration::Instance()) {
        SystemController::AudioSystem->Play2DSound(loaded->*sound);
    }
}

}  // namespace

void MiscConfiguration::PreLoad() { AddressableUtility::LoadObject("MiscConfiguration", Engine::Bind<&Keep>()); }

MiscConfiguration* MiscConfiguration::Instance() { return Engine::PerWorld<LoadedMiscConfiguration>().Asset.Get(); }

void MiscConfiguration::PlayLegendGodWishAppearSound() { Play(&MiscConfiguration::LegendGodWishAppearSound); }

void MiscConfiguration::PlayGodWishGotSound() { Play(&MiscConfiguration::GodWishGotSound); }

}  // namespace Ashvane
