#include "core/pools/NumberSet.h"

#include <utility>

namespace Ashvane {

std::size_t NumberSet::Home(std::uint64_t number) const {
    return std::size_t((number * 0x9E3779B97F4A7C15u) >> 32) & (m_Slots.size() - 1);
}

bool NumberSet::Add(std::uint64_t number) {
    if ((m_Count + 1) * 2 > m_Slots.size()) Grow();
    const std::size_t last = m_Slots.size() - 1;
    std::size_t slot = Home(number);
    for (; m_Slots[slot] != 0; slot = (slot + 1) & last) {
        if (m_Slots[slot] == number) return false;
    }
    m_Slots[slot] = number;
    m_Count++;
    return true;
}

bool NumberSet::Contains(std::uint64_t number) const {
    if (m_Count == 0) return false;
    const std::size_t last = m_Slots.size() - 1;
    std::size_t slot = Home(number);
    while (m_Slots[slot] != 0 && m_Slots[slot] != number) slot = (slot + 1) & last;
    return m_Slots[slot] == number;
}

bool NumberSet::Remove(std::uint64_t number) {
    if (m_Count == 0) return false;
    const std::size_t last = m_Slots.size() - 1;
    std::size_t hole = Home(number);
    for (; m_Slots[hole] != number; hole = (hole + 1) & last) {
        if (m_Slots[hole] == 0) return false;
    }
    // Whoever stands further from home than the hole moves into it, so that every search still ends at a free slot.
    for (std::size_t slot = (hole + 1) & last; m_Slots[slot] != 0; slot = (slot + 1) & last) {
        if (((slot - Home(m_Slots[slot])) & last) < ((slot - hole) & last)) continue;
        m_Slots[hole] = m_Slots[slot];
        hole = slot;
    }
    m_Slots[hole] = 0;
    m_Count--;
    return true;
}

void NumberSet::Clear() {
    m_Slots.clear();
    m_Count = 0;
}

void NumberSet::Grow() {
    std::vector<std::uint64_t> old(m_Slots.empty() ? 16 : m_Slots.size() * 2);
    std::swap(old, m_Slots);
    m_Count = 0;
    for (const std::uint64_t number : old) {
        if (number != 0) Add(number);
    }
}

}  // namespace Ashvane
