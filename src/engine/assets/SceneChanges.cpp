/*
 * Turns a request for a scene into a standing scene in two stages. Begin queues work at the asset
 * store, which copies the authored objects into a new, unwoken scene and lists it as ready;
 * RunReady later hands the ready scenes to the world's scenes. The caller's SceneLoad and the
 * queued work share one SceneLoadState, so a request goes on even when the caller drops its
 * handle.
 */
#include "engine/assets/SceneChanges.h"

#include <algorithm>
#include <string>
#include <utility>

#include "engine/assets/AssetStore.h"
#include "engine/assets/SceneAsset.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/scene/Callbacks.h"
#include "engine/scene/Objects.h"

namespace Ashvane::Engine {

struct SceneLoadState {
    bool Single = true;
    int Priority = 0;
    std::unique_ptr<Scene> Next;  // built, but not yet woken
    Scene* Standing = nullptr;
    bool Done = false, Failed = false;
};

bool SceneLoad::Done() const { return m_State != nullptr && m_State->Done; }
bool SceneLoad::Failed() const { return m_State != nullptr && m_State->Failed; }
bool SceneLoad::Activate() { return Result() != nullptr; }

Scene* SceneLoad::Result() const {
    if (!Done()) return nullptr;
    const auto standing = PerWorld<Scenes>().All();
    // The remembered pointer is only compared, not followed, because the scene may have been
    // destroyed since.
    return std::ranges::count(standing, m_State->Standing) > 0 ? m_State->Standing : nullptr;
}

SceneLoad LoadScene(std::string_view address, bool single, int priority) {
    return PerWorld<SceneChanges>().Begin(address, single, priority);
}

SceneLoad SceneChanges::Begin(std::string_view address, bool single, int priority) {
    SceneLoad load;
    load.m_State = std::make_shared<SceneLoadState>();
    load.m_State->Single = single;
    load.m_State->Priority = priority;
    // The key is a copy, since the text behind `address` may be gone when the store runs this.
    PerWorld<AssetStore>().Queue(address, [this, state = load.m_State, key = std::string(address)](AssetStore& store) {
        Asset* const asset = store.Hold(key);
        auto* const file = dynamic_cast<SceneAsset*>(asset);
        if (file == nullptr) {
            if (asset != nullptr) store.RefuseKind(*asset);
            Log::Write(LogLevel::Error, "There is no scene \"" + key + "\"; the old one stays");
            state->Failed = true;
            return;
        }
        state->Next = std::make_unique<Scene>(key);
        const std::shared_ptr<const void> origin = store.Share(*asset);
        for (const auto& root : file->Roots) state->Next->Adopt(Copy(*root)).Origin = origin;
        m_Ready.push_back(state);
    });
    return load;
}

void SceneChanges::RunReady() {
    if (m_Ready.empty()) return;
    // Taking the list first lets callbacks request scenes: what gets ready meanwhile waits for the
    // next call. Equal priorities keep their order, so 100, 200, 100 run as second, first, third.
    std::vector<std::shared_ptr<SceneLoadState>> ready = std::exchange(m_Ready, {});
    std::ranges::stable_sort(ready, std::ranges::greater(), &SceneLoadState::Priority);
    for (const auto& load : ready) Change(*load);
}

void SceneChanges::Change(SceneLoadState& load) {
    Scene& scene = PerWorld<Scenes>().Change(std::move(load.Next), !load.Single);
    Standing.Raise(scene);
    load.Standing = &scene;
    // Done is set last, so Result still gives nullptr inside these callbacks.
    ForEachComponent([&](Component& component) { Callbacks::SceneLoaded(component, scene); });
    load.Done = true;
}

}  // namespace Ashvane::Engine
