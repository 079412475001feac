/*
 * Gives static access to a pool of components, so that callers needn't own or pass one. Calls that
 * take an address, and those for the whole pool, go to a store kept per world. The store empties
 * itself when all systems exit.
 */
#pragma once

#include "core/assets/InstancePool.h"
#include "core/systems/SystemController.h"

namespace Ashvane {

// One shared `InstancePool` for each class of component:
//     AddressableComponentPool<AudioElement>::GetGameObject("Sound", parent, Bind<&AudioSystem::Play>(*this));
template <class T> class AddressableComponentPool {
public:
    template <class... A> static auto AddCapacity(std::string_view address, int num, A&&... callBack) {
        return Pool().AddCapacity(address, num, std::forward<A>(callBack)...);
    }
    // `where` is a position in the world or a parent transform, and its type picks the overload of
    // `InstancePool`.
    template <class Where, class... A>
    static void GetGameObject(std::string_view address, Where&& where, A&&... callBackAndSize) {
        Pool().GetGameObject(address, std::forward<Where>(where), std::forward<A>(callBackAndSize)...);
    }
    // Needs no pool, because an instance counts as free as soon as its object is inactive.
    static void Release(T* instance) { InstancePool<T>::Release(instance); }
    static void ReleasePath(std::string_view address) { Pool().ReleasePath(address); }
    static void ReleaseAll() { Pool().ReleaseAll(); }
    static void DestroyPath(std::string_view address) { Pool().DestroyPath(address); }
    static void DestroyAll() { Pool().DestroyAll(); }

private:
    struct Store : Engine::Tracked, InstancePool<T> {
        Store() { SystemController::AllSystemExit().Add(Engine::Bind<&Store::OnAllSystemExit>(*this)); }
        // Without `this->` the name would mean the outer class's static function, as a base that
        // depends on T isn't searched.
        void OnAllSystemExit() { this->DestroyAll(); }
    };
    static InstancePool<T>& Pool() { return Engine::PerWorld<Store>(); }
};

}  // namespace Ashvane
