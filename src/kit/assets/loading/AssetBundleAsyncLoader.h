#pragma once

#include <memory>
#include <vector>

#include "engine/assets/Bundle.h"
#include "engine/base/Listener.h"
#include "kit/assets/versions/AssetBundleInfo.h"

namespace Halvexkit::Asset {

enum class LoadState { State_None, State_Loading, State_Error, State_Complete };

// Opens one bundle in later frames, after those that it needs. Everybody who waits for it is called once, also when it
// can't be opened: then without a bundle. Bundles that need each other can't.
class AssetBundleAsyncLoader : public Engine::Tracked {
public:
    using Handler = Engine::Listener<const Engine::Bundle::Opened&>;

    explicit AssetBundleAsyncLoader(AssetBundleInfo info) : m_AssetBundleInfo(std::move(info)) {}

    const AssetBundleInfo& Info() const { return m_AssetBundleInfo; }
    const Engine::Bundle::Opened& AssetBundle() const { return m_Bundle; }
    bool IsComplete() const { return m_State == LoadState::State_Error || m_State == LoadState::State_Complete; }

    void AddHandler(Handler handler) { m_OnComplete.push_back(std::move(handler)); }
    void Start();  // what it needs, then itself, when the manager has a place free
    void LoadFromCachedFile();
    void OnBundleUnload();  // the next request opens it anew

private:
    void LoadDepends();
    void OnDepComplete();
    bool WaitsFor(const AssetBundleAsyncLoader& other) const;
    void End(LoadState state, Engine::Bundle::Opened bundle);
    void FireEvent();

    AssetBundleInfo m_AssetBundleInfo;
    LoadState m_State = LoadState::State_None;
    Engine::Bundle::Opened m_Bundle;
    std::vector<Handler> m_OnComplete;
    std::vector<AssetBundleAsyncLoader*> m_DepLoaders;  // the manager's, as this one
    int m_CurrentLoadingDepCount = 0;
    bool m_IsInCycle = false;
};

}  // namespace Halvexkit::Asset
