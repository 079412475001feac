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

// A long-lived service of the kit, `T::Instance()`: a component that comes to life at its first use, on an object of
// its own that survives scene changes. The first use belongs to the main thread; afterwards any thread may ask.
template <class T> class Manager : public Engine::Component {
public:
    static T& Instance() {
        Record& record = Engine::PerWorld<Record>();
        std::lock_guard lock(record.Lock);
        if (T* service = record.Service.Get()) return *service;
        if (!Engine::MainThread::IsCurrent()) {
            throw Engine::Error(Engine::FullName(typeid(T).name()) + " was first used outside the main thread");
        }
        record.Service = Engine::FindFirst<T>();  // a service that a scene holds is taken as it is
        if (!record.Service) Make(record);
        return *record.Service;
    }
    static bool ShuttingDown() { return Engine::PerWorld<Record>().ShuttingDown; }

protected:
    // Sets the new service up before its first caller gets it. A failure reaches that caller and isn't tried again.
    virtual void InitImmediately() {}

    void OnQuit() override { Engine::PerWorld<Record>().ShuttingDown = true; }

private:
    friend T;
    Manager() = default;

    struct Record {
        std::recursive_mutex Lock;  // a service that sets itself up may ask for itself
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
