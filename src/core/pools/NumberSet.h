#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <utility>
#include <vector>

namespace Ashvane {

// A set of numbers other than 0 that allocates only when it grows.
class NumberSet {
public:
    bool Add(std::uint64_t number) {  // false when the set already has the number
        if ((m_Count + 1) * 2 > m_Slots.size()) Grow();
        std::uint64_t& slot = m_Slots[Find(number)];
        if (slot == number) return false;
        slot = number;
        m_Count++;
        return true;
    }
    bool Contains(std::uint64_t number) const { return m_Count > 0 && m_Slots[Find(number)] == number; }
    bool Remove(std::uint64_t number) {  // false when the set doesn't have the number
        if (m_Count == 0) return false;
        const std::size_t slot = Find(number);
        if (m_Slots[slot] != number) return false;
        Close(slot);
        m_Count--;
        return true;
    }
    void Clear() {  // keeps its memory
        if (std::exchange(m_Count, 0) > 0) std::ranges::fill(m_Slots, 0);
    }

private:
    // Returns the slot of the number, or the free slot for it.
    std::size_t Find(std::uint64_t number) const {
        std::size_t slot = Home(number);
        while (m_Slots[slot] != 0 && m_Slots[slot] != number) slot = After(slot);
        return slot;
    }
    std::size_t Home(std::uint64_t number) const {
        return std::size_t((number * 0x9E3779B97F4A7C15u) >> 32) & (m_Slots.size() - 1);
    }
    std::size_t After(std::size_t slot) const { return (slot + 1) & (m_Slots.size() - 1); }

    // Moves numbers that are further from their home slot than the hole into the hole, so that every search still ends
    // at a free slot.
    void Close(std::size_t hole) {
        for (std::size_t slot = After(hole); m_Slots[slot] != 0; slot = After(slot)) {
            const std::size_t last = m_Slots.size() - 1;
            if (((slot - Home(m_Slots[slot])) & last) < ((slot - hole) & last)) continue;
            m_Slots[hole] = m_Slots[slot];
            hole = slot;
        }
        m_Slots[hole] = 0;
    }
    void Grow();

    std::vector<std::uint64_t> m_Slots;  // 0: free; the size is a power of two, at most half of the slots are used
    std::size_t m_Count = 0;
};

}  // namespace Ashvane
