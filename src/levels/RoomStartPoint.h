#pragma once

#include "data/rows/Enumerations.h"
#include "engine/animation/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Where the hero comes into a room: he begins outside its door and walks here.
class RoomStartPoint : public Engine::Component {
public:
    Engine::Ref<Engine::Transform> BornPoint;    // outside the door; none: he stands here at once
    Engine::Ref<Engine::Animator> DoorAnimator;  // none: there is no door
    Tables::EntranceDir direction{};

    int CompareTo(const RoomStartPoint& other) const;  // 1: it lies farther from the hero; -1: nearer
    Engine::Vector3 BornPosition() const;
    void OnPlayerGetIn();

private:
    static Engine::Routine MoveToTargetPoint(Engine::Ref<RoomStartPoint> start);
};

}  // namespace Ashvane
