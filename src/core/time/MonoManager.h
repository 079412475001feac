#pragma once

#include <list>

#include "engine/base/Listener.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Calls the game's callbacks in each fixed step, in each frame, and after all frame callbacks. It is part of the first
// scene and survives scene changes.
class MonoManager : public Engine::Component {
public:
    using Callback = Engine::Listener<>;

    // Lower orders run first; callbacks of equal order run in the order of registration. Other numbers are allowed too.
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

    // The callback runs in every `frequency`-th pass. One that is registered twice runs twice. A callback is removed
    // when its receiver is destroyed.
    void RegisterFixedUpdate(Callback callback, int frequency = 1, int order = FixedOrder::Default);
    void RegisterUpdate(Callback callback, int frequency = 1, int order = UpdateMonoOrder::Default);
    void RegisterLateUpdate(Callback callback, int frequency = 1, int order = LateUpdateMonoOrder::Default);
    // These remove the last registration of this callback. A callback may remove any other, also while the list runs.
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
        int NowFrequencyCount;  // passes until the next call, including that one
        int Order;
        bool Removed = false;  // taken out after the pass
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

    std::list<MonoClass> m_Spare;  // free records, reused to avoid allocations
    List m_FixedUpdateList, m_UpdateList, m_LateUpdateList;
};

}  // namespace Ashvane
