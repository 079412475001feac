#pragma once

#include <atomic>
#include <string>

#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// Returns the settings asset of this class. The first call, which must be on the main thread, loads it from the
// built-in resources. The values never change, so later calls may come from any thread. Throws when the asset is
// missing or has errors.
template <class T> const T& BuiltInSettings(const std::string& path) {
    struct Held {
        std::atomic<const T*> Asset{nullptr};
    };
    std::atomic<const T*>& held = Engine::PerWorld<Held>().Asset;
    if (const T* const asset = held.load(std::memory_order_acquire)) return *asset;
    const T* const asset = Engine::Assets::Resource<T>(path);
    if (asset == nullptr) throw Engine::Error("the built-in resources have no valid \"" + path + "\"");
    held.store(asset, std::memory_order_release);
    return *asset;
}

}  // namespace Halvexkit
