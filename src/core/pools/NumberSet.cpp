#include "core/pools/NumberSet.h"

#include <utility>

namespace Ashvane {

void NumberSet::Grow() {
    std::vector<std::uint64_t> old(m_Slots.empty() ? 16 : m_Slots.size() * 2);
    std::swap(old, m_Slots);
    m_Count = 0;
    for (const std::uint64_t number : old) {
        if (number != 0) Add(number);
    }
}

}  // namespace Ashvane
