#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace Ashvane {

// A set of numbers other than 0 that allocates only when it grows.
class NumberSet {
public:
    bool Add(std::uint64_t number);  // false when it is there already
    bool Contains(std::uint64_t number) const;
    bool Remove(std::uint64_t number);  // false when it isn't there
    void Clear();

private:
    std::size_t Home(std::uint64_t number) const;  // the slot it stands in when nobody else does
    void Grow();

    std::vector<std::uint64_t> m_Slots;  // 0: free; a power of two, at most half full
    std::size_t m_Count = 0;
};

}  // namespace Ashvane
