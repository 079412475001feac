/*
 * Holds open bundles by name with a count of holders that starts at zero when a bundle is added,
 * goes up with each successful GetAssetBundle and down with each Unload.
 */
#include "kit/assets/loading/OnMemoryAssetBundleManager.h"

#include <algorithm>

#include "kit/assets/versions/AssetBundleInfo.h"

namespace Halvexkit::Asset {

void OnMemoryAssetBundleManager::AddAssetBundle(Engine::Bundle::Opened bundle, const AssetBundleInfo& info) {
    if (bundle == nullptr) return;
    std::string name = info.AssetBundleName;
    // An info without a name falls back to the bundle's own name, so "ui_icons.ab" is entered as
    // "ui/icons.ab".
    if (name.empty()) {
        name = bundle->Name();
        std::ranges::replace(name, '_', '/');
    }
    m_Bundles.try_emplace(name, OnMemoryAssetBundle{std::move(bundle)});
}

Engine::Bundle::Opened OnMemoryAssetBundleManager::GetAssetBundle(const std::string& name) {
    const auto found = m_Bundles.find(name);
    if (found == m_Bundles.end()) return nullptr;
    found->second.RefCount++;
    return found->second.AssetBundle;
}

std::vector<std::string> OnMemoryAssetBundleManager::GetNoOnMemoryNames(const std::vector<std::string>& names) const {
    std::vector<std::string> missing;
    std::ranges::copy_if(names, std::back_inserter(missing),
                         [this](const std::string& name) { return !CheckAssetBundleExists(name); });
    return missing;
}

void OnMemoryAssetBundleManager::Unload(const std::string& name, bool force) {
    const auto found = m_Bundles.find(name);
    if (found == m_Bundles.end()) return;
    // A bundle that was added but never fetched goes from 0 to -1 and is removed by the first
    // Unload. After two fetches, the first Unload leaves 1 and the second removes it.
    if (--found->second.RefCount > 0 && !force) return;
    const auto closed = m_Bundles.extract(found);
    OnUnload(closed.key());
}

void OnMemoryAssetBundleManager::Clear() {
    for (const auto& [name, bundle] : std::exchange(m_Bundles, {})) OnUnload(name);
}

}  // namespace Halvexkit::Asset
