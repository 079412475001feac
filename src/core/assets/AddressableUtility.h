#pragma once

#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/assets/Assets.h"

namespace Ashvane {

// Loads assets and makes instances by address. A listener is called once, in a later frame; after a failure it gets
// nullptr. The caller releases each asset and instance here when it is no longer needed.
class AddressableUtility {
public:
    template <class T> using Request = Engine::Request<T>;
    template <class... A> using Listener = Engine::Listener<A...>;
    using SceneObject = Engine::SceneObject;

    static bool AddressableResourceExists(std::string_view key) { return Engine::Assets::Exists(key); }

    // Makes an instance of a template: at the top of the scene, under a parent with the template's own local pose, or
    // at a pose in the world.
    static Request<SceneObject> GetGameObject(std::string_view address, Listener<SceneObject*> done = {}) {
        return Engine::Assets::Instantiate(address, {}, std::move(done));
    }
    static Request<SceneObject> GetGameObject(std::string_view address, Engine::Transform& parent,
                                              Listener<SceneObject*> done = {}) {
        return Engine::Assets::Instantiate(address, {.Parent = &parent}, std::move(done));
    }
    static Request<SceneObject> GetGameObject(std::string_view address, Engine::Vector3 position,
                                              Engine::Quaternion rotation, Listener<SceneObject*> done = {}) {
        return Engine::Assets::Instantiate(address, {.Position = position, .Rotation = rotation}, std::move(done));
    }

    template <class T> static Request<T> LoadObject(std::string_view address, Listener<T*> done) {
        return Engine::Assets::Load<T>(address, std::move(done));
    }
    template <class T> static Request<T> LoadObject(std::string_view address) {
        return Engine::Assets::Load<T>(address);
    }
    // Loads all assets under a label. `each` is called for every asset as it arrives, `all` once, with an empty list
    // after a failure.
    template <class T>
    static Request<std::vector<T*>> LoadObjects(std::string_view key, Listener<T*> each,
                                                Listener<const std::vector<T*>&> all = {}) {
        return Engine::Assets::LoadAll<T>(key, std::move(each), std::move(all));
    }

    // These forms pass `passThrough` on to the listener, unchanged.
    template <class P>
    static Request<SceneObject> GetGameObject(std::string_view address, Listener<SceneObject*, P> done,
                                              std::type_identity_t<P> passThrough) {
        return GetGameObject(address, PassOn(std::move(done), std::move(passThrough)));
    }
    template <class P>
    static Request<SceneObject> GetGameObject(std::string_view address, Engine::Transform& parent,
                                              Listener<SceneObject*, P> done, std::type_identity_t<P> passThrough) {
        return GetGameObject(address, parent, PassOn(std::move(done), std::move(passThrough)));
    }
    template <class P>
    static Request<SceneObject> GetGameObject(std::string_view address, Engine::Vector3 position,
                                              Engine::Quaternion rotation, Listener<SceneObject*, P> done,
                                              std::type_identity_t<P> passThrough) {
        return GetGameObject(address, position, rotation, PassOn(std::move(done), std::move(passThrough)));
    }
    template <class T, class P>
    static Request<T> LoadObject(std::string_view address, Listener<T*, P> done, std::type_identity_t<P> passThrough) {
        return LoadObject<T>(address, PassOn(std::move(done), std::move(passThrough)));
    }

    // Wraps a listener that takes an additional argument.
    template <class T, class P> static Listener<T*> PassOn(Listener<T*, P> done, std::type_identity_t<P> passThrough) {
        if (!done) return {};
        return Engine::BindClosure(done.Receiver(), [done, passThrough](T* result) { done(result, passThrough); });
    }

    static void Release(SceneObject* instance) { Engine::Assets::Release(instance); }
    static void Release(Engine::Asset* asset) { Engine::Assets::Release(asset); }
    template <class T> static void Release(const Request<T>& request) { Engine::Assets::Release(request); }
};

}  // namespace Ashvane
