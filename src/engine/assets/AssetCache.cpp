#include "engine/assets/AssetCache.h"

#include <algorithm>
#include <utility>

namespace Ashvane::Engine {

std::unique_ptr<Asset> AssetCache::Add(Entry asset) {
    m_Entries.push_back(std::move(asset));
    if (m_Entries.size() <= Capacity) return nullptr;
    std::unique_ptr<Asset> oldest = std::move(m_Entries.front().mapped().Thing);
    m_Entries.erase(m_Entries.begin());
    return oldest;
}

AssetCache::Entry AssetCache::Take(std::string_view address) {
    const auto found = std::ranges::find(m_Entries, address, &Entry::key);
    if (found == m_Entries.end()) return {};
    Entry asset = std::move(*found);
    m_Entries.erase(found);
    return asset;
}

bool AssetCache::Contains(std::string_view address) const {
    return std::ranges::count(m_Entries, address, &Entry::key) > 0;
}

std::set<std::string, std::less<>> AssetCache::Addresses() const {
    std::set<std::string, std::less<>> addresses;
    for (const Entry& asset : m_Entries) addresses.insert(asset.key());
    return addresses;
}

}  // namespace Ashvane::Engine
