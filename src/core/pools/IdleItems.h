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

// What was given back to a pool and waits for its next use: last in, first out. However many there are, one look tells
// whether a thing is among them. It names the things only: who owns them is the pool's business.
template <class T> class IdleItems {
public:
    bool Empty() const { return m_Items.empty(); }
    bool Contains(const T& item) const { return m_Numbers.Contains(Number(item)); }
    // In two steps, so that a thing that resets itself in between is known to be on its way. False: it is here already.
    bool Claim(const T& item) { return m_Numbers.Add(Number(item)); }
    void Push(T& item) { m_Items.emplace_back(Number(item), &item); }
    T* Pop() {  // nullptr when the thing was destroyed meanwhile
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
            return std::uint64_t(item.InstanceId());  // addresses are used again
        } else {
            return reinterpret_cast<std::uintptr_t>(&item);
        }
    }

    std::vector<std::pair<std::uint64_t, std::conditional_t<IsTracked, Engine::Ref<T>, T*>>> m_Items;
    NumberSet m_Numbers;
};

// A thing goes back to its pool: it resets itself, and whoever still names this run of it reads none from here on.
template <class T> void EndRunOf(T& item) {
    if constexpr (std::derived_from<T, IPoolDisposable>) item.Dispose();
    if constexpr (std::derived_from<T, Engine::Tracked>) item.EndRun();
}

}  // namespace Ashvane
