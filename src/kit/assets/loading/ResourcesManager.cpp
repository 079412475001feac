/*
 * Turns an asset's name into a lower-case key, derives the bundle from the key, opens that bundle
 * with those it needs, and takes the asset out of it. Load does this within the call, while
 * LoadAsync leaves the opening to a loader and continues in its handler. Both look in
 * m_DicCacheObject first once bundles are in use, and drop expired entries only when that misses.
 * Bundles opened at once are released by a delayed routine, and a finished download throws out
 * what the new file makes stale.
 */
#include "kit/assets/loading/ResourcesManager.h"

#include <algorithm>
#include <exception>

#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "engine/scene/StartRoutine.h"
#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/loading/TypeSuffixes.h"
#include "kit/assets/settings/AssetConfigController.h"
#include "kit/assets/versions/VersionManager.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/events/EventManager.h"

namespace Halvexkit::Asset {

using Engine::Bundle;

namespace {

constexpr const char* FullName = "Halvexkit.Asset.ResourcesManager";  // for messages

// The last part of the key names the asset and the rest the bundle: "ui/icons/star" gives
// "ui/icons.ab". A key without a slash gives ".ab".
std::string BundleOf(const std::string& key) {
    const std::size_t slash = key.rfind('/');
    return (slash == key.npos ? "" : key.substr(0, slash)) + ".ab";
}

}  // namespace

void ResourcesManager::OnWake() {
    EventManager::Instance().Subscribe<DownloadFileEvent>(*this);
    AssetConfigController::UseBundles();
}

// Cache entries and bundle names are compared as plain strings, so names from callers have to pass
// through here before any lookup.
std::string ResourcesManager::KeyOf(std::string_view name) {
    return FilePathTools::NormalizePath(Engine::Utf16::ToLower(name));
}

// Loading

ResourcesManager::Resource ResourcesManager::Load(std::string_view name, const std::type_info& kind, bool forceBundle,
                                                  bool addToCache, std::string_view assetDeepPath) {
    try {
        const std::string key = KeyOf(name);
        // This path skips the cache lookup and the clearing of old entries.
        if (!forceBundle && !AssetConfigController::BundlesInUse()) return LoadBySuffix(key, kind, addToCache);
        // A hit doesn't renew the entry's time, so even an asset in constant use leaves the cache
        // after its duration and is then taken from the bundle again.
        if (const Resource cached = FindCached(key, kind)) return cached;
        if (!m_AlwaysCache) TryClearCache();
        return SubLoadResource(key, kind, addToCache, KeyOf(assetDeepPath));
    } catch (const std::exception& error) {
        DebugUtil::LogError(error.what());
        return {};
    }
}

void ResourcesManager::LoadAsync(std::string_view name, const std::type_info& kind, Loaded<Engine::Asset> onFinished,
                                 bool isAddCache) {
    const std::string key = KeyOf(name);
    if (!AssetConfigController::BundlesInUse()) {
        const Resource found = LoadBySuffix(key, kind, true);
        if (!found) DebugUtil::LogError("{0}.LoadResourceAsync, asset not found : {1}", FullName, name);
        return onFinished(found);
    }
    if (const Resource cached = FindCached(key, kind)) return onFinished(cached);
    if (!m_AlwaysCache) TryClearCache();
    // The closure outlives this call, so it copies the key. The reference to `kind` stays valid
    // because type_info objects live until the program ends.
    const auto opened = [this, key, &kind, onFinished, isAddCache](AssetBundleAsyncLoader* loader) {
        const Bundle::Opened bundle = loader != nullptr ? loader->AssetBundle() : nullptr;
        onFinished(bundle != nullptr ? Take(*bundle, key, kind, isAddCache) : Resource());
    };
    LoadAssetBundleAsync(BundleOf(key), Engine::BindClosure(*this, opened));
}

ResourcesManager::Resource ResourcesManager::LoadBySuffix(const std::string& key, const std::type_info& kind,
                                                          bool addToCache) {
    // The first suffix with a match wins. The asset is cached under the key with that suffix, not
    // under the plain key.
    for (const std::string_view suffix : SuffixesOf(kind)) {
        if (Resource found = SubLoadResource(key + std::string(suffix), kind, addToCache)) return found;
    }
    return {};
}

ResourcesManager::Resource ResourcesManager::SubLoadResource(const std::string& key, const std::type_info& kind,
                                                             bool addToCache, const std::string& deepPath) {
    const std::size_t deep = deepPath.empty() ? key.npos : key.find(deepPath);
    // For "ui/icons/big/star" with the deep path "big/star", `deep` is 9 and the first 8
    // characters give "ui/icons.ab". A match at 0 would make `deep - 1` wrap around, so it is
    // treated like no match.
    const std::string bundleName = deep == key.npos || deep == 0 ? BundleOf(key) : key.substr(0, deep - 1) + ".ab";
    Visits visits;
    const Bundle::Opened bundle = LoadBundle(bundleName, visits, 0);
    // The requested bundle is opened before those it needs, so when it fails nothing has been
    // opened and there is nothing to release.
    if (bundle == nullptr) {
        DebugUtil::LogError("Asset not found at path:" + key);
        return {};
    }
    Resource asset = Take(*bundle, key, kind, addToCache);
    // Only bundles that this call opened are scheduled, also when the asset wasn't found in them.
    // Those that were open already aren't in the list.
    if (!m_AlwaysCache) Engine::StartRoutine(*this, UnloadAssetbundle(std::move(visits.Opened)));
    return asset;
}

ResourcesManager::Resource ResourcesManager::Take(const Bundle& bundle, const std::string& key,
                                                  const std::type_info& kind, bool addToCache) {
    // Without a slash, rfind gives npos and adding 1 wraps to 0, so the whole key is the asset's
    // name.
    const std::string address = bundle.AddressOf(key.substr(key.rfind('/') + 1), kind);
    Resource asset = address.empty() ? Resource() : Resource::Now(address);
    // There is one entry per key, whatever the class: loading the same name as another class
    // replaces the entry and its time.
    if (asset && addToCache) m_DicCacheObject[key] = {asset, Engine::Time::Now()};
    return asset;
}

// The cache

ResourcesManager::Resource ResourcesManager::FindCached(const std::string& key, const std::type_info& kind) const {
    const auto found = m_DicCacheObject.find(key);
    Resource cached;
    return found != m_DicCacheObject.end() && TryGetCoValue(found->second, kind, cached) ? cached : Resource();
}

bool ResourcesManager::TryGetCoValue(const CacheObject& cacheObject, const std::type_info& kind, Resource& value) {
    const Engine::Asset* const asset = cacheObject.obj.Get();
    // The class must match exactly, so a cached object of a derived class is a miss for its base.
    // Only a request for Engine::Asset itself accepts every class.
    if (asset == nullptr || (kind != typeid(Engine::Asset) && kind != typeid(*asset))) return false;
    value = cacheObject.obj;
    return true;
}

void ResourcesManager::TryClearCache() {
    const float now = Engine::Time::Now();
    // With 120 seconds, an asset loaded at 10 is still kept at 130 and goes with the first
    // clearing after that.
    std::erase_if(m_DicCacheObject,
                  [&](const auto& entry) { return now - entry.second.time > float(m_ObjectCacheDuration); });
}

void ResourcesManager::ReleaseRes(std::string_view path, bool free) {
    const std::string key = KeyOf(path);
    // Atlases are keyed by the path as the caller wrote it or by a bare name, so the stored path
    // is normalized for the comparison instead of looking up the key.
    const auto isMeant = [&](const auto& known) { return KeyOf(known.second.Path) == key; };
    if (free) std::erase_if(m_LoadedAtlasDict, isMeant), std::erase_if(m_ForgottenAtlases, isMeant);
    m_DicCacheObject.erase(key);
    m_AssetBundleCache.Unload(BundleOf(key));
}

void ResourcesManager::Clear() {
    m_DicCacheObject.clear();
    m_AssetBundleCache.Clear();
}

void ResourcesManager::OnNotify(const DownloadFileEvent& event) {
    if (event.stage != "finish") return;
    // Forced, whatever the number of holders, so that the next request opens the new file instead
    // of getting the old bundle.
    m_AssetBundleCache.Unload(event.name, true);
    std::erase_if(m_DicCacheObject, [](const auto& entry) {
        const Engine::Asset* const asset = entry.second.obj.Get();
        return asset != nullptr && asset->IsNeedMissing;  // what it lacks may be in the new file
    });
    ForgetIncompleteAtlases();
    const auto loader = m_LoaderCache.find(event.name);
    // A read that is under way may have the old content. The flag makes LoadBundleAsync discard
    // its result and read again.
    if (loader != m_LoaderCache.end()) loader->second->IsFileNew = true;
}

// Opening bundles at once

// Bundles that this one needs may be missing. Their assets are then missing too, but the load succeeds.
Bundle::Opened ResourcesManager::LoadBundle(const std::string& path, Visits& visits, int depth) {
    // Noted before the needed bundles are visited, which ends cycles: if a needs b and b needs a,
    // then a is known at depth 0 and isn't visited again at depth 2.
    visits.Depths[path] = depth;
    // Depths 0 to 6 are opened, a chain of seven bundles. One refused at depth 7 can still be
    // opened when another path reaches it at a smaller depth.
    if (depth > MAX_DEPENDENCY_DEEP) {
        DebugUtil::LogWarning(
            "{0}.LoadBundle, path = {1}, dependency stack reach max count({2}, check if its a bad bundle strategy or a "
            "dead code cycle!)",
            FullName, path, MAX_DEPENDENCY_DEEP);
        return nullptr;
    }
    Bundle::Opened bundle = m_AssetBundleCache.GetAssetBundle(path);
    AssetBundleInfo info = VersionManager::Instance().GetAssetBundleInfo(path);
    if (bundle == nullptr) {
        bundle = Bundle::Open(FilePathTools::GetBundleLoadPath(path));
        if (bundle == nullptr) return nullptr;
        visits.Opened.push_back(path);
        info.AssetBundleName = path;  // empty when the document doesn't know the bundle
        m_AssetBundleCache.AddAssetBundle(bundle, info);
    }
    // Done for a bundle that was open already, too, since those it needs have their own counts and
    // may have been closed.
    for (const std::string& needed : info.DependenciesBundleNames) {
        const auto visit = visits.Depths.find(needed);
        if (visit == visits.Depths.end() || visit->second > depth + 1) LoadBundle(needed, visits, depth + 1);
    }
    return bundle;
}

// The list is taken by value because the routine goes on after SubLoadResource has returned. A
// bundle closed in the meantime is simply skipped by Unload.
Engine::Routine ResourcesManager::UnloadAssetbundle(std::vector<std::string> bundles) {
    co_yield Engine::Wait::Seconds(float(m_BundleCacheDuration));
    for (const std::string& bundle : bundles) m_AssetBundleCache.Unload(bundle);
}

}  // namespace Halvexkit::Asset

namespace Ashvane {

using Halvexkit::Asset::ResourcesManager;
CONTENT_KIND(Engine::Component, ResourcesManager);

}  // namespace Ashvane
