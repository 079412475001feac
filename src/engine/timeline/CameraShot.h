#pragma once

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/scene/Transform.h"
#include "engine/timeline/TimelineClip.h"

namespace Ashvane::Engine {

// Leads its track's camera: it looks from a place of the timeline, ahead or at somebody. Without such a place it stays
// where the game has it, and only its angle of view changes.
class CameraShot : public TimelineClip {
public:
    Ref<Transform> From, LookAt;
    float FieldOfView = 0;  // degrees from top to bottom; 0: the camera's own
    float Glide = 0;        // seconds on the way from where the camera was before

    void OnPlay(TimelinePlayer& player) override;
    void OnEvaluate(TimelinePlayer& player) override;

private:
    Vector3 m_Position;  // as the camera stood before
    Quaternion m_Rotation;
    float m_FieldOfView = 0;
};

}  // namespace Ashvane::Engine
