#pragma once

#include "core/pools/IPoolDisposable.h"
#include "core/pools/NumberSet.h"

namespace Ashvane {

// Remembers the targets of one hit by instance id. Pooled: `ObjectPool<TargetChecker>`.
class TargetChecker : public IPoolDisposable {
public:
    bool Contains(int id) const { return m_Checker.Contains(Number(id)); }
    bool Add(int id) { return m_Checker.Add(Number(id)); }  // false when the target was already added
    void Clear() { m_Checker.Clear(); }
    void Dispose() override { Clear(); }

private:
    static std::uint64_t Number(int id) { return std::uint32_t(id); }

    NumberSet m_Checker;
};

}  // namespace Ashvane
