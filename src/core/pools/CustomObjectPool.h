#pragma once

#include <functional>
#include <type_traits>
#include <utility>
#include <vector>

namespace Ashvane {

// A pool of owning values, such as vectors or unique pointers. `Get` hands over the ownership, so that no value can be
// released twice.
template <class TItem> class CustomObjectPool {
public:
    using Create = std::function<TItem()>;
    using Callback = std::function<void(TItem&)>;

    explicit CustomObjectPool(Create create, Callback onGet = {}, Callback onRelease = {})
        : m_Create(std::move(create)), m_OnGet(std::move(onGet)), m_OnRelease(std::move(onRelease)) {}

    TItem Get() {  // the value released last, or a new one
        TItem item = m_Pool.empty() ? m_Create() : std::move(m_Pool.back());
        if (!m_Pool.empty()) m_Pool.pop_back();
        if (m_OnGet) m_OnGet(item);
        return item;
    }
    void Release(TItem&& item) {
        if constexpr (std::is_constructible_v<bool, TItem>) {
            if (!item) return;
        }
        m_Pool.push_back(std::move(item));
        if (m_OnRelease) m_OnRelease(m_Pool.back());
    }
    void Clear() { m_Pool.clear(); }

private:
    std::vector<TItem> m_Pool;
    Create m_Create;
    Callback m_OnGet, m_OnRelease;
};

}  // namespace Ashvane
