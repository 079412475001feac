#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/assets/AddressableUtility.h"
#include "core/time/TransformFollower.h"

namespace Ashvane {

// Pools instances of templates by address. T is `SceneObject` or a component of the instance. An instance is free
// exactly while its object is inactive; a new one is made only when none is free. The callback gets the instance: at
// once when a free one is used, else in a later frame, and never when the template doesn't exist.
// `AddressableUtility::PassOn` adds an argument to the callback.
template <class T> class InstancePool {
public:
    InstancePool() = default;
    InstancePool(const InstancePool&) = delete;
    InstancePool& operator=(const InstancePool&) = delete;

    using Callback = Engine::Listener<T*>;
    using Rotation = std::optional<Engine::Quaternion>;
    using Scale = std::optional<Engine::Vector3>;

    // Makes free instances in advance.
    std::vector<Engine::Request<Engine::SceneObject>> AddCapacity(std::string_view address, int num,
                                                                  Callback callBack = {}) {
        std::vector<Engine::Request<Engine::SceneObject>> handles;
        for (int i = 0; i < num; i++) {
            const auto arrived = [=, this, path = std::string(address)](Engine::SceneObject* made) {
                T* const instance = Enter(path, made);
                Release(instance);
                if (instance != nullptr) callBack(instance);
            };
            handles.push_back(AddressableUtility::GetGameObject(address, When(callBack, arrived)));
        }
        return handles;
    }

    // Puts the instance at a position in the world.
    void GetGameObject(std::string_view address, Engine::Vector3 position, Callback callBack, Rotation rotation = {},
                       Scale scale = {}) {
        const auto put = [=](Engine::Transform& transform) {
            transform.SetPosition(position);
            if (rotation) transform.SetRotation(*rotation);
            if (scale) transform.SetLocalScale(*scale);
        };
        if (T* const free = FindFree(address)) {
            put(ObjectOf(*free).GetTransform());
            return Hand(*free, callBack);
        }
        const auto arrived = [=, this, path = std::string(address)](Engine::SceneObject* made) {
            if (made != nullptr) put(made->GetTransform());
            if (T* const instance = Enter(path, made)) callBack(instance);
        };
        AddressableUtility::GetGameObject(address, When(callBack, arrived));
    }

    // Puts the instance under a parent. A reused instance moves to the parent's origin, but keeps its local position
    // when a scale is given.
    void GetGameObject(std::string_view address, Engine::Transform& parent, Callback callBack, Rotation rotation = {},
                       Scale scale = {}) {
        if (T* const free = FindFree(address)) {
            Engine::Transform& transform = ObjectOf(*free).GetTransform();
            transform.SetParent(&parent, false);
            transform.SetLocalRotation(rotation.value_or(Engine::Quaternion()));
            scale ? transform.SetLocalScale(*scale) : transform.SetLocalPosition({});
            return Hand(*free, callBack);
        }
        const auto arrived = [=, this, path = std::string(address)](Engine::SceneObject* made) {
            if (made != nullptr && rotation) made->GetTransform().SetRotation(*rotation);
            if (made != nullptr && scale) made->GetTransform().SetLocalScale(*scale);
            if (T* const instance = Enter(path, made)) callBack(instance);
        };
        AddressableUtility::GetGameObject(address, parent, When(callBack, arrived));
    }

    // Frees the instance: it stops following its target, and every `Lease` to it reads as nullptr. Its subscriptions
    // end too, so components of pooled instances subscribe in OnEnable.
    static void Release(T* instance) {
        if (instance == nullptr) return;
        Engine::SceneObject& object = ObjectOf(*instance);
        TransformFollowerExtension::StopFollow(&object.GetTransform());
        object.SetActive(false);
        instance->EndRun();
    }
    void ReleasePath(std::string_view address) {
        ForEach(address, [](T& instance) { Release(&instance); });
    }
    void ReleaseAll() {
        for (const auto& [address, list] : m_AddressPoolList) ReleasePath(address);
    }

    void DestroyPath(std::string_view address) {
        ForEach(address, [](T& instance) { AddressableUtility::Release(&ObjectOf(instance)); });
        if (const auto found = m_AddressPoolList.find(address); found != m_AddressPoolList.end()) {
            m_AddressPoolList.erase(found);
        }
    }
    void DestroyAll() {
        while (!m_AddressPoolList.empty()) DestroyPath(std::string(m_AddressPoolList.begin()->first));
    }

private:
    using List = std::vector<Engine::Ref<T>>;

    static Engine::SceneObject& ObjectOf(T& instance) {
        if constexpr (std::is_same_v<T, Engine::SceneObject>) {
            return instance;
        } else {
            return instance.Object();
        }
    }

    // The instance isn't made when the callback's receiver was destroyed in the meantime.
    template <class F> static Engine::Listener<Engine::SceneObject*> When(const Callback& callBack, F arrived) {
        return Engine::BindClosure(callBack.Receiver(), std::move(arrived));
    }

    T* Enter(const std::string& address, Engine::SceneObject* made) {
        if (made == nullptr) return nullptr;
        T* instance = nullptr;
        if constexpr (std::is_same_v<T, Engine::SceneObject>) {
            instance = made;
        } else {
            instance = made->template Get<T>();
        }
        if (instance != nullptr) {
            m_AddressPoolList[address].push_back(instance);
        } else {
            // The template lacks the component, so the pool couldn't find the instance again.
            AddressableUtility::Release(made);
        }
        return instance;
    }

    T* FindFree(std::string_view address) {
        const auto found = m_AddressPoolList.find(address);
        if (found == m_AddressPoolList.end()) return nullptr;
        List& list = found->second;
        std::erase(list, nullptr);
        for (std::size_t i = list.size(); i-- > 0;) {  // the newest first
            const Engine::SceneObject& object = ObjectOf(*list[i]);
            if (!object.Active() && !object.Doomed()) return list[i].Get();
        }
        return nullptr;
    }

    static void Hand(T& instance, const Callback& callBack) {
        ObjectOf(instance).SetActive(true);
        callBack(&instance);
    }

    template <class F> void ForEach(std::string_view address, F&& visit) {
        const auto found = m_AddressPoolList.find(address);
        if (found == m_AddressPoolList.end()) return;
        for (const Engine::Ref<T>& instance : List(found->second)) {
            if (instance) visit(*instance);
        }
    }

    std::map<std::string, List, std::less<>> m_AddressPoolList;
};

}  // namespace Ashvane
