#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Json.h"

namespace Ashvane::Engine {

// Remembers where in a file each value stood, as long as one of them is kept.
struct Json::Source {
    static constexpr std::uint32_t Item = ~0u;  // as a length: an item of an array

    struct Node {
        std::uint32_t Parent = 0;
        std::uint32_t Begin = 0;  // of the name, in Names; or the index of an item
        std::uint32_t Length = 0;
    };

    std::uint32_t Root();
    std::uint32_t Add(std::uint32_t parent, std::string_view name);
    std::uint32_t Add(std::uint32_t parent, std::size_t index);
    std::string Where(std::uint32_t index) const;  // "file: /path/inside"

    std::string File;
    std::string Names;  // one after the other
    std::vector<Node> Nodes;
};

}  // namespace Ashvane::Engine
