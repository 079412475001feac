/*
 * Takes one bundle through its states. `Start` requests the needed bundles from the manager,
 * `OnDepComplete` counts them down, and at zero the loader joins the manager's queue. The manager
 * then calls `Complete` with the result, which informs the handlers.
 */
#include "kit/assets/loading/AssetBundleAsyncLoader.h"

#include <algorithm>

#include "engine/base/Guard.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "kit/runtime/DebugUtil.h"

namespace Halvexkit::Asset {

void AssetBundleAsyncLoader::Start() {
    // A loader may be requested again while it loads. Starting over would reset the count of
    // bundles still awaited.
    if (IsLoading()) return;
    m_State = LoadState::State_Loading;
    ResourcesManager& manager = ResourcesManager::Instance();
    OnMemoryAssetBundleManager& bundles = manager.AssetBundleCache();
    const bool isOpen = bundles.CheckAssetBundleExists(m_AssetBundleInfo.AssetBundleName);
    m_DepLoaders.clear();
    for (const std::string& name : m_AssetBundleInfo.DependenciesBundleNames) {
        // Adds a holder to a needed bundle that is already open, so that it stays open.
        if (!isOpen) bundles.GetAssetBundle(name);
        if (AssetBundleAsyncLoader* const needed = manager.CreateLoader(name)) m_DepLoaders.push_back(needed);
    }
    // Unknown bundles have no loader and aren't counted: of three names with one unknown, the
    // second completion enqueues this loader.
    m_CurrentLoadingDepCount = m_DepLoaders.size();
    for (AssetBundleAsyncLoader* const needed : m_DepLoaders) {
        manager.Request(*needed, Engine::Bind<&AssetBundleAsyncLoader::OnDepComplete>(*this));
    }
    if (m_DepLoaders.empty()) manager.Enqueue(*this);
}

// Continues even if a needed bundle can't be opened. Its assets are then missing.
void AssetBundleAsyncLoader::OnDepComplete(AssetBundleAsyncLoader*) {
    // A loader in a circle may be completed before those it needs, and their later calls must not
    // enqueue it.
    if (IsLoading() && --m_CurrentLoadingDepCount == 0) ResourcesManager::Instance().Enqueue(*this);
}

AssetBundleAsyncLoader* AssetBundleAsyncLoader::WaitsFor() const {
    const auto found = std::ranges::find_if(m_DepLoaders, &AssetBundleAsyncLoader::IsLoading);
    return found != m_DepLoaders.end() ? *found : nullptr;
}

void AssetBundleAsyncLoader::Complete(const Engine::Bundle::Opened& bundle) {
    m_State = bundle != nullptr ? LoadState::State_Complete : LoadState::State_Error;
    m_Bundle = bundle;
    if (bundle == nullptr) DebugUtil::LogError("### Cant load AB : {0} ###", m_AssetBundleInfo.AssetBundleName);
    // The list is emptied first, so a handler added during these calls waits for the next
    // completion.
    for (const LoaderCompleteHandler& handler : std::exchange(m_OnComplete, {})) {
        Engine::Guard::Run([&] { handler(this); });
    }
}

}  // namespace Halvexkit::Asset
