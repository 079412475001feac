#include "kit/assets/loading/ResourcesManager.h"

#include <algorithm>
#include <filesystem>

#include "engine/loop/Time.h"
#include "engine/scene/StartRoutine.h"
#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/settings/AssetConfigController.h"
#include "kit/assets/versions/VersionManager.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/events/EventManager.h"

namespace Halvexkit::Asset {

using Engine::Bundle;

void ResourcesManager::OnWake() {
    EventManager::Instance().Subscribe<DownloadFileEvent>(*this);
    m_AssetBundleCache.OnUnload = Engine::Bind<&ResourcesManager::OnBundleUnload>(*this);
    AssetConfigController::UseBundles();
}

// Names

std::string ResourcesManager::KeyOf(std::string_view name) {
    return FilePathTools::NormalizePath(Engine::Utf16::ToLower(name));
}

std::string ResourcesManager::BundleOf(std::string_view key) {
    const std::size_t slash = key.rfind('/');
    return std::string(key.substr(0, slash == key.npos ? 0 : slash)) + ".ab";
}

std::string ResourcesManager::FileOf(std::string_view key) { return std::string(key.substr(key.rfind('/') + 1)); }

// What is remembered

void ResourcesManager::AddCache(const std::string& key, const std::string& address) {
    m_DicCacheObject[key] = {Engine::Held<Engine::Asset>::Now(address), Engine::Time::Now()};
}

void ResourcesManager::TryClearCache() {
    const float now = Engine::Time::Now();
    std::erase_if(m_DicCacheObject,
                  [&](const auto& entry) { return now - entry.second.time > float(m_ObjectCacheDuration); });
}

void ResourcesManager::ReleaseRes(std::string_view path) {
    const std::string key = FilePathTools::NormalizePath(path);
    m_DicCacheObject.erase(key);
    m_AssetBundleCache.Unload(BundleOf(key));
}

void ResourcesManager::Clear() {
    m_DicCacheObject.clear();
    m_AssetBundleCache.Clear();
}

void ResourcesManager::OnNotify(const DownloadFileEvent& event) {
    if (event.stage == "finish") m_AssetBundleCache.Unload(event.name, true);
}

// At once

std::string ResourcesManager::SubLoadResource(const std::string& key, const std::string& deepPath,
                                              const std::type_info& kind) {
    const std::size_t deep = deepPath.empty() ? key.npos : key.find(deepPath);
    const std::string bundleName = deep == key.npos || deep == 0 ? BundleOf(key) : key.substr(0, deep - 1) + ".ab";
    std::vector<std::string> opened;
    const Bundle::Opened bundle = LoadBundle(bundleName, opened, 0);
    if (bundle == nullptr) {
        DebugUtil::LogError("Asset not found at path:" + key);
        return {};
    }
    if (!m_AlwaysCache) Engine::StartRoutine(*this, UnloadAssetbundle(std::move(opened)));
    return bundle->AddressOf(FileOf(key), kind);
}

// Gathers in `opened` what wasn't open. What a bundle needs may be missing: then its assets do without.
Bundle::Opened ResourcesManager::LoadBundle(const std::string& path, std::vector<std::string>& opened, int depth) {
    if (depth > MAX_DEPENDENCY_DEEP) {
        DebugUtil::LogWarning(
            "{0}.LoadBundle, path = {1}, dependency stack reach max count({2}, check if its a bad bundle strategy or a "
            "dead code cycle!)",
            "Halvexkit.Asset.ResourcesManager", path, MAX_DEPENDENCY_DEEP);
        return nullptr;
    }
    Bundle::Opened bundle = m_AssetBundleCache.GetAssetBundle(path);
    const AssetBundleInfo info = VersionManager::Instance().GetAssetBundleInfo(path);
    if (bundle == nullptr) {
        bundle = Bundle::Open(FilePathTools::GetBundleLoadPath(path));
        if (bundle == nullptr) return nullptr;
        opened.push_back(path);
        AssetBundleInfo named = info;
        named.AssetBundleName = path;
        m_AssetBundleCache.AddAssetBundle(bundle, named);
    }
    for (const std::string& needed : info.DependenciesBundleNames) {
        if (std::ranges::count(opened, needed) == 0) LoadBundle(needed, opened, depth + 1);
    }
    return bundle;
}

Engine::Routine ResourcesManager::UnloadAssetbundle(std::vector<std::string> bundles) {
    co_yield Engine::Wait::Seconds(float(m_BundleCacheDuration));
    for (const std::string& bundle : bundles) m_AssetBundleCache.Unload(bundle);
}

// In later frames

void ResourcesManager::LoadAssetBundleAsync(std::string_view path, AssetBundleAsyncLoader::Handler handler) {
    const std::string name = KeyOf(path);
    AssetBundleAsyncLoader* const loader = CreateLoader(name);
    if (loader == nullptr) return handler(nullptr);
    loader->AddHandler(std::move(handler));
    if (std::ranges::count(m_NonCompleteLoaders, loader) == 0) m_NonCompleteLoaders.push_back(loader);
}

AssetBundleAsyncLoader* ResourcesManager::CreateLoader(const std::string& abFileName) {
    const auto found = m_LoaderCache.find(abFileName);
    if (found != m_LoaderCache.end()) return found->second.get();
    AssetBundleInfo info = VersionManager::Instance().GetAssetBundleInfo(abFileName);
    if (info.AssetBundleName.empty()) {
        DebugUtil::LogError("### abInfo Error: ###" + abFileName);
        return nullptr;
    }
    return (m_LoaderCache[abFileName] = std::make_unique<AssetBundleAsyncLoader>(std::move(info))).get();
}

void ResourcesManager::OnFrame() {
    for (AssetBundleAsyncLoader* const loader : std::exchange(m_NonCompleteLoaders, {})) loader->Start();
    for (; m_RequestRemain > 0 && !m_RequestQueue.empty(); m_RequestRemain--) {
        AssetBundleAsyncLoader* const next = m_RequestQueue.front();
        m_RequestQueue.pop_front();
        next->LoadFromCachedFile();
    }
}

void ResourcesManager::OnBundleUnload(const std::string& name) {
    const auto found = m_LoaderCache.find(name);
    if (found != m_LoaderCache.end()) found->second->OnBundleUnload();
}

}  // namespace Halvexkit::Asset
