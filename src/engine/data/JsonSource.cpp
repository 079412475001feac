/*
 * Records the place of each value as a node that points to its parent, and builds the path text
 * only on request. Root must be called before Add, since index 0 ends the walk upward.
 */
#include "engine/data/JsonSource.h"

#include <fmt/format.h>

namespace Ashvane::Engine {

std::uint32_t Json::Source::Root() {
    Nodes.emplace_back();
    return 0;
}

std::uint32_t Json::Source::Add(std::uint32_t parent, std::string_view name) {
    // The name begins at the present end of Names, so the node is made before the name is
    // appended.
    Nodes.push_back({parent, std::uint32_t(Names.size()), std::uint32_t(name.size())});
    Names += name;
    return std::uint32_t(Nodes.size() - 1);
}

std::uint32_t Json::Source::Add(std::uint32_t parent, std::size_t index) {
    Nodes.push_back({parent, std::uint32_t(index), Item});
    return std::uint32_t(Nodes.size() - 1);
}

std::string Json::Source::Where(std::uint32_t index) const {
    std::string path;
    for (; index != 0; index = Nodes[index].Parent) {
        const auto [parent, begin, length] = Nodes[index];
        // The walk starts at the value, so each part goes in front: "/2" becomes "/items/2".
        path.insert(0, length == Item ? fmt::format("/{}", begin) : "/" + Names.substr(begin, length));
    }
    return fmt::format("{}: {}", File, path.empty() ? "/" : path);
}

}  // namespace Ashvane::Engine
