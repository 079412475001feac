#pragma once

#include <string>

#include "engine/assets/Assets.h"
#include "engine/assets/DataAssets.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// A text of the built-in resources; empty when there is none.
inline std::string BuiltInText(const std::string& path) {
    const Engine::TextAsset* const asset = Engine::Assets::Resource<Engine::TextAsset>(path);
    return asset != nullptr ? asset->Bytes : std::string();
}

}  // namespace Halvexkit
