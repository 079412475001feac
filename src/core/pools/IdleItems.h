#pragma once

#include <concepts>
#include <cstdint>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/pools/IPoolDisposable.h"
#include "core/pools/NumberSet.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// The free items of a pool, last in, first out. Finding out whether an item is among them takes constant time. It
// doesn't own the items.
template <class T> class IdleItems {
public:
    bool Empty() const { return m_Items.empty(); }
    bool Contains(const T& item) const { return m_Numbers.Contains(Number(item)); }
    // The first step of a return; `Push` is the second. An item that is released again while it resets itself is
    // recognised in between. False when the item is already here.
    bool Claim(const T& item) { return m_Numbers.Add(Number(item)); }
    void Push(T& item) { m_Items.emplace_back(Number(item), &item); }
    T* Pop() {  // nullptr when the item was destroyed in the meantime
        const auto [number, item] = m_Items.back();
        m_Items.pop_back();
        m_Numbers.Remove(number);
        if constexpr (IsTracked) {
            return item.Get();
        } else {
            return item;
        }
    }
    void Clear() {
        m_Items.clear();
        m_Numbers.Clear();
    }

private:
    static constexpr bool IsTracked = std::derived_from<T, Engine::Tracked>;

    static std::uint64_t Number(const T& item) {
        if constexpr (IsTracked) {
            return std::uint64_t(item.InstanceId());  // not its address, which a later object may get
        } else {
            return reinterpret_cast<std::uintptr_t>(&item);
        }
    }

    std::vector<std::pair<std::uint64_t, std::conditional_t<IsTracked, Engine::Ref<T>, T*>>> m_Items;
    NumberSet m_Numbers;
};

// Resets an item that returns to its pool. Every `Lease` to it reads as nullptr from now on.
template <class T> void EndRunOf(T& item) {
    if constexpr (std::derived_from<T, IPoolDisposable>) item.Dispose();
    if constexpr (std::derived_from<T, Engine::Tracked>) item.EndRun();
}

}  // namespace Ashvane
