#include "kit/assets/loading/AssetBundleAsyncLoader.h"

#include <algorithm>
#include <utility>

#include "engine/base/Guard.h"
#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "kit/assets/versions/VersionManager.h"
#include "kit/runtime/DebugUtil.h"

namespace Halvexkit::Asset {

void AssetBundleAsyncLoader::Start() {
    if (IsComplete()) return FireEvent();
    if (m_State == LoadState::State_Loading) return;
    m_State = LoadState::State_Loading;
    LoadDepends();
}

void AssetBundleAsyncLoader::LoadDepends() {
    ResourcesManager& manager = ResourcesManager::Instance();
    // A newer file may need others than the one that was opened before.
    AssetBundleInfo newest = VersionManager::Instance().GetAssetBundleInfo(m_AssetBundleInfo.AssetBundleName);
    if (!newest.AssetBundleName.empty()) m_AssetBundleInfo = std::move(newest);
    m_DepLoaders.clear();
    m_IsInCycle = false;
    m_CurrentLoadingDepCount = 1;  // until all of them are asked
    for (const std::string& name : m_AssetBundleInfo.DependenciesBundleNames) {
        if (manager.Bundles().GetAssetBundle(name) != nullptr) continue;
        AssetBundleAsyncLoader* const needed = manager.CreateLoader(name);
        if (needed == nullptr || needed->IsComplete()) continue;
        if (needed == this || needed->WaitsFor(*this)) {
            DebugUtil::LogError("{0} and {1} need each other", m_AssetBundleInfo.AssetBundleName, name);
            m_IsInCycle = true;
            continue;
        }
        m_DepLoaders.push_back(needed);
        m_CurrentLoadingDepCount++;
        needed->AddHandler(
            Engine::BindClosure<const Engine::Bundle::Opened&>(*this, [this, needed](const Engine::Bundle::Opened&) {
                m_IsInCycle = m_IsInCycle || needed->m_IsInCycle;
                OnDepComplete();
            }));
        needed->Start();
    }
    OnDepComplete();
}

bool AssetBundleAsyncLoader::WaitsFor(const AssetBundleAsyncLoader& other) const {
    return m_State == LoadState::State_Loading &&
           std::ranges::any_of(m_DepLoaders, [&](const AssetBundleAsyncLoader* needed) {
               return needed == &other || needed->WaitsFor(other);
           });
}

void AssetBundleAsyncLoader::OnDepComplete() {
    if (--m_CurrentLoadingDepCount > 0) return;
    if (m_IsInCycle) return End(LoadState::State_Error, nullptr);
    ResourcesManager::Instance().Enqueue(*this);
}

void AssetBundleAsyncLoader::LoadFromCachedFile() {
    const auto opened = [this](const Engine::Pending<Engine::Bundle::Opened>& result) {
        const Engine::Bundle::Opened bundle = result.Failed() ? nullptr : result.Value();
        ResourcesManager::Instance().OnFileLoaded();
        End(bundle != nullptr ? LoadState::State_Complete : LoadState::State_Error, bundle);
    };
    Engine::Bundle::OpenAsync(FilePathTools::GetBundleLoadPath(m_AssetBundleInfo.AssetBundleName))
        .Then(Engine::BindClosure<const Engine::Pending<Engine::Bundle::Opened>&>(*this, opened));
}

void AssetBundleAsyncLoader::End(LoadState state, Engine::Bundle::Opened bundle) {
    OnMemoryAssetBundleManager& bundles = ResourcesManager::Instance().Bundles();
    // Somebody who couldn't wait may have opened it meanwhile.
    const Engine::Bundle::Opened present = bundles.GetAssetBundle(m_AssetBundleInfo.AssetBundleName);
    m_Bundle = present != nullptr ? present : std::move(bundle);
    m_State = m_Bundle != nullptr ? LoadState::State_Complete : state;
    if (m_State == LoadState::State_Error) {
        DebugUtil::LogError("### Cant load AB : {0} ###", m_AssetBundleInfo.AssetBundleName);
    }
    if (present == nullptr) bundles.AddAssetBundle(m_Bundle, m_AssetBundleInfo);
    FireEvent();
    if (m_State == LoadState::State_Error) m_State = LoadState::State_None;  // it may be there the next time
}

void AssetBundleAsyncLoader::FireEvent() {
    for (const Handler& handler : std::exchange(m_OnComplete, {})) Engine::Guard::Run([&] { handler(m_Bundle); });
}

void AssetBundleAsyncLoader::OnBundleUnload() {
    m_Bundle = nullptr;
    if (IsComplete()) m_State = LoadState::State_None;
}

}  // namespace Halvexkit::Asset
