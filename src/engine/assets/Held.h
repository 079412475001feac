#pragma once

#include <memory>

#include "engine/assets/AssetStore.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"

namespace Ashvane::Engine {

// Keeps one load of an asset and releases it when destroyed.
template <class T> class Held {
public:
    Held() = default;
    explicit Held(T* loaded) : m_Asset(loaded) {
        if (loaded != nullptr) m_Load = PerWorld<AssetStore>().Share(*loaded);
    }

    // Loads at once: for assets that are in memory, and for checks and tools, which can't wait for a frame. Empty when
    // there is no such asset.
    static Held Now(std::string_view address) {
        auto& store = PerWorld<AssetStore>();
        Asset* const asset = store.Hold(address);
        T* const wanted = dynamic_cast<T*>(asset);
        if (asset != nullptr && wanted == nullptr) store.RefuseKind(*asset);
        return Held(wanted);
    }

    // Shares the load; empty when the asset isn't a U.
    template <class U> Held<U> As() const {
        Held<U> same;
        same.m_Asset = dynamic_cast<U*>(Get());
        if (same) same.m_Load = m_Load;
        return same;
    }

    T* Get() const { return m_Asset.Get(); }
    T* operator->() const { return m_Asset.operator->(); }
    explicit operator bool() const { return Get() != nullptr; }

private:
    template <class U> friend class Held;

    Ref<T> m_Asset;
    std::shared_ptr<const void> m_Load;
};

}  // namespace Ashvane::Engine
