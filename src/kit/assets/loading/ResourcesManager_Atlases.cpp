/*
 * Finds sprite atlases either by name in the folders of m_AtlasPrefixList or by a bare name that
 * the settings map to a large and a small version. Both ways load through LoadResource or its
 * async form and enter the result in m_LoadedAtlasDict, which answers later requests. The methods
 * return plain pointers, so an atlas that is unloaded gently moves to m_ForgottenAtlases, which
 * keeps it alive. ReleaseLoaded gives up both holds together with the cached asset and one hold on
 * the bundle.
 */
#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "engine/render/Sprite.h"
#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "kit/assets/settings/AssetConfigController.h"
#include "kit/assets/settings/AtlasConfigController.h"
#include "kit/runtime/DebugUtil.h"

// The part of `ResourcesManager` that loads atlases and their pictures.
namespace Halvexkit::Asset {

using Engine::Sprite, Engine::SpriteAtlas;
using Atlas = Engine::Held<SpriteAtlas>;

namespace {

void TellMissing(const std::string& name) { DebugUtil::LogError("=====> 没有从现有的 atlas list 里找到图集:" + name); }

// The bundle's path: that of the atlas without its last part.
std::string BundleOfAtlas(const std::string& path) {
    // "UI/Atlas/Common" gives "ui/atlas.ab". Without a slash the whole name is used, so "Common"
    // gives "common.ab".
    return Engine::Utf16::ToLower(path.substr(0, path.rfind('/'))) + ".ab";
}

}  // namespace

// By their names in a folder

std::vector<std::string> ResourcesManager::AtlasPaths(std::string_view name) const {
    std::vector<std::string> paths;
    // The order of the prefixes is the order of the search. With small atlases on, "Common"
    // becomes "SpriteAtlas/Common.SD", so unloading by name reaches only atlases loaded under the
    // same setting.
    for (const std::string& prefix : m_AtlasPrefixList) {
        paths.push_back(prefix + (prefix.ends_with('/') ? "" : "/") + std::string(name) + (m_UseSdAtlas ? ".SD" : ""));
    }
    return paths;
}

SpriteAtlas* ResourcesManager::Remember(std::string_view name, LoadedAtlas atlas) {
    Forget(name);  // another request may have loaded it meanwhile
    return (m_LoadedAtlasDict[std::string(name)] = std::move(atlas)).Atlas.Get();
}

void ResourcesManager::Forget(std::string_view name) {
    const auto known = m_LoadedAtlasDict.find(name);
    if (known == m_LoadedAtlasDict.end()) return;
    // After an unload, the cache of assets may hand out the same atlas again. Dropping its earlier
    // entry keeps repeated unloading from piling up entries for one object.
    std::erase_if(m_ForgottenAtlases,
                  [&](const auto& earlier) { return earlier.second.Atlas.Get() == known->second.Atlas.Get(); });
    // The node moves from one map to the other without a copy, so a `name` that views its key, as
    // in ForgetIncompleteAtlases, stays valid.
    m_ForgottenAtlases.insert(m_LoadedAtlasDict.extract(known));
}

void ResourcesManager::ForgetIncompleteAtlases() {
    for (auto next = m_LoadedAtlasDict.begin(); next != m_LoadedAtlasDict.end();) {
        // The iterator advances first, because Forget takes the current element out of the map.
        const auto& [name, atlas] = *next++;
        if (atlas.Atlas && atlas.Atlas->IsNeedMissing) Forget(name);
    }
}

void ResourcesManager::ReleaseLoaded(std::string_view name) {
    std::erase_if(m_ForgottenAtlases, [&](const auto& earlier) { return earlier.first == name; });
    const auto known = m_LoadedAtlasDict.find(name);
    // The entry may be keyed by a bare name, so the release goes by its stored path. It also
    // removes other entries loaded from that path.
    if (known != m_LoadedAtlasDict.end()) ReleaseAtlas(KeyOf(known->second.Path), true);
}

SpriteAtlas* ResourcesManager::LoadSpriteAtlas(std::string_view name) {
    // The first folder with the atlas wins. Each folder is checked for a known atlas before it is
    // loaded from, so a load from an earlier folder comes before a known atlas in a later one.
    for (const std::string& path : AtlasPaths(name)) {
        const auto known = m_LoadedAtlasDict.find(path);
        if (known != m_LoadedAtlasDict.end()) return known->second.Atlas.Get();
        if (const Atlas atlas = LoadResource<SpriteAtlas>(path)) return Remember(path, {atlas, path});
    }
    TellMissing(std::string(name) + (m_UseSdAtlas ? ".SD" : ""));
    return nullptr;
}

void ResourcesManager::LoadSpriteAtlasAsync(std::string_view name, Engine::Listener<SpriteAtlas*> onFinished) {
    const std::vector<std::string> paths = AtlasPaths(name);
    // Shared by the closures of all folders, which finish separately. With two folders, one
    // failure leaves the count at 1 and stays silent, and only the second reports nullptr.
    const auto failures = std::make_shared<std::size_t>(0);
    for (const std::string& path : paths) {
        const auto known = m_LoadedAtlasDict.find(path);
        // Requests for earlier folders may be running already and can still deliver their atlases.
        // They can't report nullptr, as fewer were started than `count`.
        if (known != m_LoadedAtlasDict.end()) return onFinished(known->second.Atlas.Get());
        const auto loaded = [this, path, failures, count = paths.size(), onFinished](const Atlas& atlas) {
            if (atlas) {
                onFinished(Remember(path, {atlas, path}));
            } else if (++*failures == count) {
                onFinished(nullptr);
            }
        };
        LoadResourceAsync<SpriteAtlas>(path, Engine::BindClosure(*this, loaded));
    }
}

void ResourcesManager::UnloadSpriteAtlas(std::string_view name) {
    for (const std::string& path : AtlasPaths(name)) Forget(path);
}

void ResourcesManager::UnloadSpriteAtlasImmediate(std::string_view name) {
    for (const std::string& path : AtlasPaths(name)) ReleaseLoaded(path);
}

Sprite* ResourcesManager::GetSprite(std::string_view atlasPath, std::string_view spriteName) {
    const SpriteAtlas* const atlas = LoadSpriteAtlas(atlasPath);
    // A sprite that the atlas lacks isn't logged here, unlike in GetSpriteVariant.
    if (atlas != nullptr) return atlas->GetSprite(spriteName);
    DebugUtil::LogError("sprite load error:{0}:{1}", atlasPath, spriteName);
    return nullptr;
}

// By their names without folder

std::string ResourcesManager::GetExistingSpriteAtlasPath(std::string_view atlasName) const {
    const AtlasPathNode* const node = AtlasConfigController::Instance().GetAtlasPath(atlasName);
    if (node == nullptr) {
        DebugUtil::LogError("SpriteAtlas Path Error:" + std::string(atlasName));
        return {};
    }
    // Until bundles are in use the large version is taken, even with small atlases on.
    if (!AssetConfigController::BundlesInUse()) return node->HdPath;
    // Only the large version is looked for on disk. The small path is returned unchecked, so
    // loading it may still fail.
    const bool isLarge = !m_UseSdAtlas && FilePathTools::IsFileExists(BundleOfAtlas(node->HdPath));
    return isLarge ? node->HdPath : node->SdPath;
}

SpriteAtlas* ResourcesManager::LoadSpriteAtlasVariant(std::string_view atlasName, bool forceBundle) {
    // A known atlas is returned whatever `forceBundle` and the size setting say now. A change of
    // size takes effect once the atlas was unloaded.
    const auto known = m_LoadedAtlasDict.find(atlasName);
    if (known != m_LoadedAtlasDict.end()) return known->second.Atlas.Get();
    const std::string path = GetExistingSpriteAtlasPath(atlasName);
    const Atlas atlas = path.empty() ? Atlas() : LoadResource<SpriteAtlas>(path, forceBundle);
    // Keyed by the bare name, while the path is stored so that ReleaseLoaded can find the asset
    // and its bundle.
    if (atlas) return Remember(atlasName, {atlas, path});
    TellMissing(path);
    return nullptr;
}

Sprite* ResourcesManager::GetSpriteVariant(std::string_view atlasName, std::string_view spriteName, bool forceBundle) {
    try {
        const SpriteAtlas* const atlas = LoadSpriteAtlasVariant(atlasName, forceBundle);
        Sprite* const sprite = atlas != nullptr ? atlas->GetSprite(spriteName) : nullptr;
        if (atlas == nullptr) {
            DebugUtil::LogError("sprite load error:{0}:{1}", atlasName, spriteName);
        } else if (sprite == nullptr) {
            DebugUtil::LogError("sprite load error, atlas : {0}, sprite name : {1}", atlasName, spriteName);
        }
        return sprite;
    } catch (const std::exception& error) {  // thrown when there are no settings for atlases
        DebugUtil::LogError(error.what());
        return nullptr;
    }
}

std::string ResourcesManager::GetNormalSpriteAtlasPath(std::string_view atlasName) const {
    const AtlasPathNode* const node = AtlasConfigController::Instance().GetAtlasPath(atlasName);
    if (node == nullptr) throw Engine::Error("the settings don't know an atlas \"" + std::string(atlasName) + "\"");
    // Follows the size setting alone, without a look at the disk, so this can differ from the
    // version that LoadSpriteAtlasVariant loads.
    return BundleOfAtlas(m_UseSdAtlas ? node->SdPath : node->HdPath);
}

}  // namespace Halvexkit::Asset
