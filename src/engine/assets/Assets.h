#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/assets/AssetStore.h"
#include "engine/assets/Request.h"
#include "engine/assets/SceneLoad.h"
#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

class Template;

// Parent and pose of an instance. Without a pose it keeps the template's local one.
struct At {
    Transform* Parent = nullptr;
    std::optional<Vector3> Position;  // in world space, like Rotation
    std::optional<Quaternion> Rotation;
};

// Authored assets by address. `done` is called exactly once, on the main thread, in a later frame; after a failure with
// nullptr. If its receiver has been destroyed by then, the result is released instead.
namespace Assets {

Pending<> Initialise();
bool Exists(std::string_view addressOrLabel);
std::string FileOf(std::string_view address);  // path for messages

template <class T> Request<T> Load(std::string_view address, Listener<T*> done = {});  // every Load needs a Release
template <class T>
Request<std::vector<T*>> LoadAll(std::string_view label, Listener<T*> each = {},
                                 Listener<const std::vector<T*>&> all = {});
Request<SceneObject> Instantiate(std::string_view address, At where = {}, Listener<SceneObject*> done = {});

void Release(SceneObject* instance);  // destroys the instance, which releases its request
void Release(Asset* asset);
template <class T> void Release(const Request<T>& request);

// A built-in asset, loaded at once; `path` has no suffix; nullptr when missing.
template <class T> T* Resource(std::string_view path);
// Creates an instance of a loaded template at once, and keeps the template loaded as long as the instance exists.
SceneObject& Spawn(const Template& original, At where = {});

}  // namespace Assets

template <class T> Request<T> Assets::Load(std::string_view address, Listener<T*> done) {
    const auto state = std::make_shared<Detail::RequestState<T>>();
    const Promise<T*> promise;
    state->Answer = promise.Result();
    PerWorld<AssetStore>().Queue(address, [state, promise, done, key = std::string(address)](AssetStore& store) {
        if (!state->Released && !done.Gone()) {
            if (Asset* asset = store.Hold(key)) {
                state->Result = dynamic_cast<T*>(asset);
                if (!state->Result) store.RefuseKind(*asset);
            }
        }
        state->Status = state->Result ? RequestStatus::Succeeded : RequestStatus::Failed;
        Guard::Run([&] { done(state->Result.Get()); });
        promise.SetNow(state->Result.Get());
    });
    return Request<T>(state);
}

template <class T>
Request<std::vector<T*>> Assets::LoadAll(std::string_view label, Listener<T*> each,
                                         Listener<const std::vector<T*>&> all) {
    const auto state = std::make_shared<Detail::RequestState<std::vector<T*>>>();
    const Promise<std::vector<T*>*> promise;
    state->Answer = promise.Result();
    PerWorld<AssetStore>().Queue(label, [state, promise, each, all, key = std::string(label)](AssetStore& store) {
        const std::vector<std::string> addresses =
            state->Released || all.Gone() || each.Gone() ? std::vector<std::string>() : store.Labelled(key);
        for (const std::string& address : addresses) {
            Asset* const asset = store.Hold(address);
            T* const wanted = dynamic_cast<T*>(asset);
            if (wanted == nullptr && asset != nullptr) store.RefuseKind(*asset);
            if (wanted != nullptr) state->Result.push_back(wanted);
            Guard::Run([&] { each(wanted); });
        }
        state->Status = state->Result.empty() ? RequestStatus::Failed : RequestStatus::Succeeded;
        Guard::Run([&] { all(state->Result); });
        promise.SetNow(state->Get());
    });
    return Request<std::vector<T*>>(state);
}

template <class T> void Assets::Release(const Request<T>& request) {
    if (request.Shared() == nullptr || std::exchange(request.Shared()->Released, true)) return;
    if constexpr (requires { request.Result()->begin(); }) {
        if (request.Result() == nullptr) return;
        for (auto* asset : *request.Result()) Release(asset);
    } else {
        if (request.Result() != nullptr) Release(request.Result());
    }
}

template <class T> T* Assets::Resource(std::string_view path) {
    return dynamic_cast<T*>(
        PerWorld<AssetStore>().BuiltIn(path, typeid(T), [] { return std::unique_ptr<Asset>(std::make_unique<T>()); }));
}

}  // namespace Ashvane::Engine
