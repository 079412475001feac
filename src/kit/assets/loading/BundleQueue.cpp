/*
 * Requests gather in `m_NonCompleteLoaders` until `OnFrame` starts them. Loaders whose needs are
 * settled wait in `m_RequestQueue` for a free read, and the result reaches their handlers through
 * `LoadComplete`. `m_RequestRemain` counts the free reads and equals `MAX_REQUEST` when no file is
 * being read. Once nothing is new or being read, `EndCircle` breaks up a circle or lets the work
 * per frame stop.
 */
#include <algorithm>

#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "kit/assets/versions/VersionManager.h"
#include "kit/runtime/DebugUtil.h"

// How `ResourcesManager` opens bundles in later frames.
namespace Halvexkit::Asset {

using Engine::Bundle;

AssetBundleAsyncLoader* ResourcesManager::LoadAssetBundleAsync(std::string_view path, LoaderCompleteHandler handler) {
    AssetBundleAsyncLoader* const loader = CreateLoader(KeyOf(path));
    // For an unknown bundle the handler is called before this function returns.
    loader != nullptr ? Request(*loader, std::move(handler)) : handler(nullptr);
    return loader;
}

AssetBundleAsyncLoader* ResourcesManager::CreateLoader(const std::string& abFileName) {
    AssetBundleInfo info = VersionManager::Instance().GetAssetBundleInfo(abFileName);
    // A bundle without version info is still accepted while it is open.
    if (info.AssetBundleName.empty() && !m_AssetBundleCache.CheckAssetBundleExists(abFileName)) {
        DebugUtil::LogError("### abInfo Error: ###" + abFileName);
        return nullptr;
    }
    info.AssetBundleName = abFileName;
    std::unique_ptr<AssetBundleAsyncLoader>& loader = m_LoaderCache[abFileName];
    if (loader == nullptr) loader = std::make_unique<AssetBundleAsyncLoader>();
    // The info stays fixed during loading, since `LoadBundleAsync` and `LoadComplete` take the
    // name from it.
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
    // `CheckQueue` may have run handlers that requested more, so the list of new loaders is tested
    // again.
    if (m_RequestRemain == MAX_REQUEST && m_NonCompleteLoaders.empty()) m_IsCurrentLoading = EndCircle();
}

// They ask for those that they need, which start in the same frame.
void ResourcesManager::CheckNewLoaders() {
    while (!m_NonCompleteLoaders.empty()) {
        // `Start` adds to this list through `Request`, so the loop runs over a list taken out of
        // it. It ends even for circles, because a loader that is already loading doesn't start
        // again.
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
    // An open bundle needs no read and takes none of the free ones.
    if (const Bundle::Opened open = m_AssetBundleCache.GetAssetBundle(name)) return loader.Complete(open);
    m_RequestRemain--;
    loader.IsFileNew = false;
    const auto read = [this, &loader](const Engine::Pending<Bundle::Opened>& result) {
        // Freed before the decision, since `LoadBundleAsync` takes a read again when the file was
        // replaced meanwhile and the result is outdated.
        m_RequestRemain++;
        if (loader.IsFileNew) return LoadBundleAsync(loader);
        LoadComplete(loader, result.Failed() ? nullptr : result.Value());
    };
    Bundle::OpenAsync(FilePathTools::GetBundleLoadPath(name))
        .Then(Engine::BindClosure<const Engine::Pending<Bundle::Opened>&>(*this, read));
}

void ResourcesManager::LoadComplete(AssetBundleAsyncLoader& loader, const Bundle::Opened& bundle) {
    // Somebody who couldn't wait may have opened it meanwhile.
    const Bundle::Opened open = m_AssetBundleCache.GetAssetBundle(loader.Info().AssetBundleName);
    if (open == nullptr) m_AssetBundleCache.AddAssetBundle(bundle, loader.Info());
    loader.Complete(open != nullptr ? open : bundle);
}

// Who still waits though no file is being read waits for himself: bundles that need each other can't be opened. Others
// that need them go on. False when nobody waits.
bool ResourcesManager::EndCircle() {
    const auto waiting = std::ranges::find_if(m_LoaderCache, [](const auto& one) { return one.second->IsLoading(); });
    if (waiting == m_LoaderCache.end()) return false;
    AssetBundleAsyncLoader* one = waiting->second.get();
    // Each waiting loader has a needed one that still loads, or it would have been enqueued. If C
    // waits for A, and A and B for each other, three steps from C lead to A, B, A. The circle is
    // then A and B, without C.
    for (std::size_t i = 0; i < m_LoaderCache.size(); i++) one = one->WaitsFor();  // that leads into a circle
    std::vector<AssetBundleAsyncLoader*> circle;
    for (; circle.empty() || one != circle.front(); one = one->WaitsFor()) circle.push_back(one);
    for (AssetBundleAsyncLoader* const member : circle) {
        DebugUtil::LogError("{0} needs itself, by way of what it needs", member->Info().AssetBundleName);
        member->Complete(m_AssetBundleCache.GetAssetBundle(member->Info().AssetBundleName));  // it may be open already
    }
    // Completing A may enqueue B just before B is completed too. Such members leave the queue,
    // while C stays in it.
    std::erase_if(m_RequestQueue, [](const AssetBundleAsyncLoader* loader) { return !loader->IsLoading(); });
    return true;
}

}  // namespace Halvexkit::Asset
