#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Json.h"

namespace Ashvane::Engine {

// Remembers where in the file each value stood. Shared by all values of the file.
struct Json::Source {
    static constexpr std::uint32_t Item = ~0u;  // a length with this value marks an array item

    struct Node {
        std::uint32_t Parent = 0;
        std::uint32_t Begin = 0;  // where the member's name begins in Names, or the index of an array item
        std::uint32_t Length = 0;
    };

    std::uint32_t Root();
    std::uint32_t Add(std::uint32_t parent, std::string_view name);
    std::uint32_t Add(std::uint32_t parent, std::size_t index);
    std::string Where(std::uint32_t index) const;  // "file: /path/inside"

    std::string File;
    std::string Names;  // all member names, joined
    std::vector<Node> Nodes;
};

}  // namespace Ashvane::Engine
