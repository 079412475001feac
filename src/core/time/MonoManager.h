#pragma once

#include <list>

#include "engine/base/Listener.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Calls the game's callbacks: once per fixed step, per frame, and after all frame callbacks. It stands in the first
// scene and survives scene changes.
class MonoManager : public Engine::Component {
public:
    using Callback = Engine::Listener<>;

    // Lower orders come first, equal ones in the order of registration. Any number will do.
    struct UpdateMonoOrder {
        static constexpr int Pre = -1, Default = 0;
    };
    struct FixedOrder {
        static constexpr int Default = 0;
    };
    struct LateUpdateMonoOrder {
        static constexpr int Default = 0;
    };

    static MonoManager& Instance();  // throws when there is none

    // Every `frequency`-th time; twice registered is twice called. A callback whose receiver is gone leaves by itself.
    void RegisterFixedUpdate(Callback callback, int frequency = 1, int order = FixedOrder::Default);
    void RegisterUpdate(Callback callback, int frequency = 1, int order = UpdateMonoOrder::Default);
    void RegisterLateUpdate(Callback callback, int frequency = 1, int order = LateUpdateMonoOrder::Default);
    // One registration, the last equal one. Any callback may remove any other, also while the list runs.
    void UnRegisterFixedUpdate(const Callback& callback) { RecursiveRemove(m_FixedUpdateList, callback); }
    void UnRegisterUpdate(const Callback& callback) { RecursiveRemove(m_UpdateList, callback); }
    void UnRegisterLateUpdate(const Callback& callback) { RecursiveRemove(m_LateUpdateList, callback); }
    void ClearAll();

protected:
    void OnWake() override;
    void OnFixed() override { DealList(m_FixedUpdateList); }
    void OnFrame() override { DealList(m_UpdateList); }
    void OnLate() override { DealList(m_LateUpdateList); }

private:
    struct MonoClass {
        int Frequency;
        int NowFrequencyCount;  // passes until the next call, that one included
        int Order;
        bool Removed = false;  // taken out when the list has run
        Callback Func;
    };
    struct List {
        std::list<MonoClass> Records;
        bool Running = false, Holes = false;
    };

    void AddToRealList(List& list, Callback callback, int frequency, int order);
    void RecursiveRemove(List& list, const Callback& callback);
    void DealList(List& list);
    void Sweep(List& list);

    std::list<MonoClass> m_Spare;  // used again: what comes and goes all the time allocates nothing
    List m_FixedUpdateList, m_UpdateList, m_LateUpdateList;
};

}  // namespace Ashvane
