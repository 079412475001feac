#pragma once

#include <mutex>
#include <typeinfo>

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "engine/loop/MainThread.h"
#include "engine/scene/Objects.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// A long-lived service of the kit, `T::Instance()`: a component that is created at its first use, on an object of its
// own that survives scene changes. The first use must be on the main thread; later calls may come from any thread.
template <class T> class Manager : public Engine::Component {
public:
    static T& Instance() {
        Record& record = Engine::PerWorld<Record>();
        std::lock_guard lock(record.Lock);
        if (T* service = record.Service.Get()) return *service;
        if (!Engine::MainThread::IsCurrent()) {
            throw Engine::Error(Engine::FullName(typeid(T).name()) + " was first used outside the main thread");
        }
        // A scene may contain the service; `InitImmediately` isn't called then.
        record.Service = Engine::FindFirst<T>();
        if (!record.Service) Make(record);
        return *record.Service;
    }
    static bool ShuttingDown() { return Engine::PerWorld<Record>().ShuttingDown; }

protected:
    // Sets up the new service before `Instance` returns it for the first time. An exception reaches that caller, and
    // the set-up isn't repeated.
    virtual void InitImmediately() {}

    void OnQuit() override { Engine::PerWorld<Record>().ShuttingDown = true; }

private:
    friend T;
    Manager() = default;

    struct Record {
        std::recursive_mutex Lock;  // recursive: `InitImmediately` may call `Instance`
        Engine::Ref<T> Service;
        bool ShuttingDown = false;
    };

    static void Make(Record& record) {
        Engine::SceneObject& object = Engine::CreateObject(Engine::FullName(typeid(T).name()) + " (Singleton)");
        T& service = object.Add<T>();
        record.Service = &service;
        Engine::Persist(object);
        static_cast<Manager&>(service).InitImmediately();
    }
};

}  // namespace Halvexkit
