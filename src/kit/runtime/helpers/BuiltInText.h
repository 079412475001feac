#pragma once

#include <string>

#include "engine/assets/Assets.h"
#include "engine/assets/DataAssets.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// Reads a text file of the built-in resources; empty when there is no such file.
inline std::string BuiltInText(const std::string& path) {
    const Engine::TextAsset* const asset = Engine::Assets::Resource<Engine::TextAsset>(path);
    return asset != nullptr ? asset->Bytes : std::string();
}

}  // namespace Halvexkit
