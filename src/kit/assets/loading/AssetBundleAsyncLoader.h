#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/assets/Bundle.h"
#include "engine/base/Listener.h"
#include "kit/assets/versions/AssetBundleInfo.h"

namespace Halvexkit::Asset {

enum class LoadState { State_None, State_Loading, State_Error, State_Complete };

// Opens a bundle after the bundles that it needs. Each handler is called once, also when the bundle can't be opened.
// `ResourcesManager` has one loader for each bundle, and reads the files.
class AssetBundleAsyncLoader : public Engine::Tracked {
public:
    using LoaderCompleteHandler = Engine::Listener<AssetBundleAsyncLoader*>;

    LoadState State() const { return m_State; }
    bool IsLoading() const { return m_State == LoadState::State_Loading; }
    bool IsComplete() const { return m_State == LoadState::State_Complete || m_State == LoadState::State_Error; }
    // Gives nullptr when the bundle couldn't be opened or was closed since.
    Engine::Bundle::Opened AssetBundle() const { return m_Bundle.lock(); }
    AssetBundleAsyncLoader* WaitsFor() const;  // a needed bundle that is still loading; nullptr when there is none

    const AssetBundleInfo& Info() const { return m_AssetBundleInfo; }
    void SetInfo(AssetBundleInfo info) { m_AssetBundleInfo = std::move(info); }
    void Start();  // also needed when the bundle is open, since the bundles that it needs may have been closed
    void AddHandler(LoaderCompleteHandler handler) { m_OnComplete.push_back(std::move(handler)); }
    void Complete(const Engine::Bundle::Opened& bundle);

    bool IsFileNew = false;  // a new file was downloaded while the old one was being read

private:
    void OnDepComplete(AssetBundleAsyncLoader* needed);

    AssetBundleInfo m_AssetBundleInfo;
    LoadState m_State = LoadState::State_None;
    std::weak_ptr<Engine::Bundle> m_Bundle;
    std::vector<LoaderCompleteHandler> m_OnComplete;
    std::vector<AssetBundleAsyncLoader*> m_DepLoaders;  // owned by the manager, like this loader
    std::size_t m_CurrentLoadingDepCount = 0;
};

// How far the loading of a bundle and those that it needs has come, for screens that show it.
struct AssetBundleAsyncLoadProgress {
    float percent = 0;
    int total = 0, complete = 0;  // bundles
    AssetBundleAsyncLoader* loader = nullptr;
};

}  // namespace Halvexkit::Asset
