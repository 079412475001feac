#pragma once

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/scene/Transform.h"
#include "engine/timeline/TimelineClip.h"

namespace Ashvane::Engine {

// Leads its track's camera: it looks from a place of the timeline, ahead or at somebody.
class CameraShot : public TimelineClip {
public:
    Ref<Transform> From, LookAt;
    float FieldOfView = 40;  // degrees from top to bottom
    float Glide = 0;         // seconds on the way from where the camera was before

    void OnPlay(TimelinePlayer& player) override;
    void OnEvaluate(TimelinePlayer& player) override;
    void OnStop(TimelinePlayer& player) override;

private:
    Vector3 m_Position;  // as the camera stood before
    Quaternion m_Rotation;
    float m_FieldOfView = 0;
    float m_OwnFieldOfView = 0;  // outside all shots
};

}  // namespace Ashvane::Engine
