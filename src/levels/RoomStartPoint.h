#pragma once

#include "data/rows/Enumerations.h"
#include "engine/animation/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// The end of the hero's walk into a room, which begins outside the door.
class RoomStartPoint : public Engine::Component {
public:
    Engine::Ref<Engine::Transform> BornPoint;    // outside the door; without one the hero appears at this point
    Engine::Ref<Engine::Animator> DoorAnimator;  // none without a door
    Tables::EntranceDir direction{};

    int CompareTo(const RoomStartPoint& other) const;  // 1: this point is farther from the hero; -1: nearer
    Engine::Vector3 BornPosition() const;
    void OnPlayerGetIn();

private:
    static Engine::Routine MoveToTargetPoint(Engine::Ref<RoomStartPoint> start);
};

}  // namespace Ashvane
