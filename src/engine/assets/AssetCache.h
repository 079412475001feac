#pragma once

#include <cstddef>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"

namespace Ashvane::Engine {

// An asset in memory, as the store knows it.
struct LoadedAsset {
    std::unique_ptr<Asset> Thing;
    int Holders = 0;
    bool MadeInCode = false;         // added by Put: the store itself is one of the holders
    bool MayBeCached = false;        // after its last release; needs the same of all assets that it refers to
    std::vector<std::string> Needs;  // addresses of assets that are held for this one
};

// Assets without holders that the next load can use again: the sounds, effects and monsters of a fight soon come back.
// The least recently used one goes first. Assets are added before those that they refer to, so they also go before
// them.
class AssetCache {
public:
    using Assets = std::map<std::string, LoadedAsset, std::less<>>;  // by address
    using Entry = Assets::node_type;

    static constexpr std::size_t Capacity = 1024;  // a run uses about 600 assets, and the next run most of them again

    std::unique_ptr<Asset> Add(Entry asset);  // returns the asset that has to make room, if any
    Entry Take(std::string_view address);     // empty when it isn't there
    bool Contains(std::string_view address) const;
    std::set<std::string, std::less<>> Addresses() const;

private:
    std::vector<Entry> m_Entries;  // the least recently used one first
};

}  // namespace Ashvane::Engine
