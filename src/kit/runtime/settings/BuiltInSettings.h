#pragma once

#include <atomic>
#include <string>

#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// The settings asset of this class, loaded from the built-in resources at its first use and kept. The main thread must
// make that use; the values never change, so afterwards any thread may read them. Throws when the asset is missing or
// has errors.
template <class T> const T& BuiltInSettings(const std::string& path) {
    struct Held {
        std::atomic<const T*> Asset{nullptr};
    };
    std::atomic<const T*>& held = Engine::PerWorld<Held>().Asset;
    if (const T* const asset = held.load(std::memory_order_acquire)) return *asset;
    const T* const asset = Engine::Assets::Resource<T>(path);
    if (asset == nullptr) throw Engine::Error("the built-in resources hold no sound \"" + path + "\"");
    held.store(asset, std::memory_order_release);
    return *asset;
}

}  // namespace Halvexkit
