/*
 * Encrypts plugin settings given as JSON and writes them into the folder of a test world; a failed
 * write throws an error that names the file.
 */
#pragma once

#include <string>

#include "engine/files/Files.h"
#include "plugins/settings/EncryptDecrypt.h"

namespace Plexor {

// Gives the world its own settings of outside services.
template <class World> void UsePlugins(const World& world, const std::string& json) {
    const std::string file = world.Folder() + "/PluginsConfig.txt";
    if (!Ashvane::Engine::Files::Write(file, *EncryptDecrypt::Encrypt(json)).Good) throw Ashvane::Engine::Error(file);
}

// One network with a rewarded and an interstitial unit, both with a floor.
constexpr const char* OnlyMax = R"({"m_Map": {"MAX": {"SDKKey": "the secret key",
    "AndroidRewardedPlacementsWithEcpmFloor": [{"key": "film", "value": "1"}],
    "AndroidInterstitialPlacementsWithEcpmFloor": [{"key": "interlude", "value": "1"}]}}})";

}  // namespace Plexor
