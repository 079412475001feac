#include <algorithm>

#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "kit/assets/versions/VersionManager.h"
#include "kit/runtime/DebugUtil.h"

// The part of `ResourcesManager` that opens bundles in later frames.
namespace Halvexkit::Asset {

using Engine::Bundle;

AssetBundleAsyncLoader* ResourcesManager::LoadAssetBundleAsync(std::string_view path, LoaderCompleteHandler handler) {
    AssetBundleAsyncLoader* const loader = CreateLoader(KeyOf(path));
    loader != nullptr ? Request(*loader, std::move(handler)) : handler(nullptr);
    return loader;
}

AssetBundleAsyncLoader* ResourcesManager::CreateLoader(const std::string& abFileName) {
    AssetBundleInfo info = VersionManager::Instance().GetAssetBundleInfo(abFileName);
    if (info.AssetBundleName.empty() && !m_AssetBundleCache.CheckAssetBundleExists(abFileName)) {
        DebugUtil::LogError("### abInfo Error: ###" + abFileName);
        return nullptr;
    }
    info.AssetBundleName = abFileName;
    std::unique_ptr<AssetBundleAsyncLoader>& loader = m_LoaderCache[abFileName];
    if (loader == nullptr) loader = std::make_unique<AssetBundleAsyncLoader>();
    if (!loader->IsLoading()) loader->SetInfo(std::move(info));
    return loader.get();
}

void ResourcesManager::Request(AssetBundleAsyncLoader& loader, LoaderCompleteHandler handler) {
    loader.AddHandler(std::move(handler));
    m_NonCompleteLoaders.push_back(&loader);
    m_IsCurrentLoading = true;
}

void ResourcesManager::OnFrame() {
    if (!m_IsCurrentLoading) return;
    CheckNewLoaders();
    CheckQueue();
    if (m_RequestRemain == MAX_REQUEST && m_NonCompleteLoaders.empty()) m_IsCurrentLoading = EndCircle();
}

// Starting a loader requests the bundles that it needs, which the loop starts in the same frame.
void ResourcesManager::CheckNewLoaders() {
    while (!m_NonCompleteLoaders.empty()) {
        for (AssetBundleAsyncLoader* const loader : std::exchange(m_NonCompleteLoaders, {})) loader->Start();
    }
}

void ResourcesManager::CheckQueue() {
    while (m_RequestRemain > 0 && !m_RequestQueue.empty()) {
        AssetBundleAsyncLoader* const next = m_RequestQueue.front();
        m_RequestQueue.pop_front();
        LoadBundleAsync(*next);
    }
}

void ResourcesManager::LoadBundleAsync(AssetBundleAsyncLoader& loader) {
    if (!loader.IsLoading()) return;
    const std::string& name = loader.Info().AssetBundleName;
    if (const Bundle::Opened open = m_AssetBundleCache.GetAssetBundle(name)) return loader.Complete(open);
    m_RequestRemain--;
    loader.IsFileNew = false;
    const auto read = [this, &loader](const Engine::Pending<Bundle::Opened>& result) {
        m_RequestRemain++;
        if (loader.IsFileNew) return LoadBundleAsync(loader);
        LoadComplete(loader, result.Failed() ? nullptr : result.Value());
    };
    Bundle::OpenAsync(FilePathTools::GetBundleLoadPath(name)).Then(Engine::BindClosure(*this, read));
}

void ResourcesManager::LoadComplete(AssetBundleAsyncLoader& loader, const Bundle::Opened& bundle) {
    // LoadBundle may have opened it meanwhile, for a caller that couldn't wait.
    const Bundle::Opened open = m_AssetBundleCache.GetAssetBundle(loader.Info().AssetBundleName);
    if (open == nullptr) m_AssetBundleCache.AddAssetBundle(bundle, loader.Info());
    loader.Complete(open != nullptr ? open : bundle);
}

// Breaks a cycle of bundles that need each other: when a loader still waits although no file is being read, there is
// one. The loaders of the cycle fail; others that need them continue. False when no loader waits.
bool ResourcesManager::EndCircle() {
    const auto waiting = std::ranges::find_if(m_LoaderCache, [](const auto& one) { return one.second->IsLoading(); });
    if (waiting == m_LoaderCache.end()) return false;
    AssetBundleAsyncLoader* one = waiting->second.get();
    // After that many steps, `one` is in the cycle.
    for (std::size_t i = 0; i < m_LoaderCache.size(); i++) one = one->WaitsFor();
    std::vector<AssetBundleAsyncLoader*> circle;
    for (; circle.empty() || one != circle.front(); one = one->WaitsFor()) circle.push_back(one);
    for (AssetBundleAsyncLoader* const member : circle) {
        DebugUtil::LogError("{0} needs itself, by way of what it needs", member->Info().AssetBundleName);
        // The bundle of a member may be open already.
        member->Complete(m_AssetBundleCache.GetAssetBundle(member->Info().AssetBundleName));
    }
    std::erase_if(m_RequestQueue, [](const AssetBundleAsyncLoader* loader) { return !loader->IsLoading(); });
    return true;
}

}  // namespace Halvexkit::Asset
