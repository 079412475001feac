#pragma once

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/data/OptionalRef.h"
#include "engine/scene/Transform.h"
#include "engine/timeline/TimelineClip.h"

namespace Ashvane::Engine {

// Places its track's camera at an object of the timeline, looking ahead or at a target. Without such an object the
// camera stays where the game has it, and only its field of view changes.
class CameraShot : public TimelineClip {
public:
    OptionalRef<Transform> From, LookAt;
    float FieldOfView = 0;  // vertical, in degrees; 0: the camera's own
    float Glide = 0;        // seconds of blending from the camera's previous pose

    void OnPlay(TimelinePlayer& player) override;
    void OnEvaluate(TimelinePlayer& player) override;

private:
    Vector3 m_Position;  // position of the camera before the shot
    Quaternion m_Rotation;
    float m_FieldOfView = 0;
};

}  // namespace Ashvane::Engine
