#pragma once

#include <utility>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/physics/Fwd.h"
#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

// Calls OnTriggerEnter and OnTriggerExit on the components of a trigger's object when character controllers enter and
// leave it. Triggers don't report each other, nor do controllers.
class TriggerReports {
public:
    void Run();  // once per fixed step
    // The collider was disabled: reports no exit, but a new enter when it is enabled again.
    void Forget(const Collider& side);

private:
    struct Meeting {
        Ref<Collider> Trigger, Character;

        std::pair<int, int> Key() const { return {Trigger.Id(), Character.Id()}; }
        bool Stands() const;  // whether both colliders are still enabled
    };
    static std::vector<Meeting> FindMeetings();
    void Enter(const Meeting& meeting);
    void Exit(const Meeting& meeting);
    static void Tell(const Meeting& meeting, void (*callback)(Component&, Collider&));

    std::vector<Meeting> m_Reported;  // sorted by key
};

}  // namespace Ashvane::Engine
