#pragma once

#include <utility>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/physics/Fwd.h"
#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

// Tells the components beside a trigger collider which character controllers came into it and which left. Two
// triggers that meet, and two controllers, are no report.
class TriggerReports {
public:
    void Run();                         // once per fixed step
    void Forget(const Collider& side);  // it was disabled: no exit, and a new enter once it is back

private:
    struct Meeting {
        Ref<Collider> Trigger, Character;

        std::pair<int, int> Key() const { return {Trigger.Id(), Character.Id()}; }
        bool Stands() const;  // both are enabled
    };
    static std::vector<Meeting> FindMeetings();
    void Enter(const Meeting& meeting);
    void Exit(const Meeting& meeting);
    static void Tell(const Meeting& meeting, void (*callback)(Component&, Collider&));

    std::vector<Meeting> m_Reported;  // in the order of their keys
};

}  // namespace Ashvane::Engine
