#pragma once

#include "engine/base/Ref.h"
#include "engine/data/OptionalRef.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

class Collider;

// A camera pose that follows an object. Its transform is the pose before offsets and shaking. Of several enabled ones
// the last enabled is live.
class VirtualCamera : public Component {
public:
    OptionalRef<Transform> Follow;  // nullptr: the camera stays where it is
    OptionalRef<Transform> LookAt;  // the camera turns only as far as needed to keep this near the middle of the view
    Vector3 FollowOffset;           // offset from Follow, in world space

    void Warp(Vector3 position, Quaternion rotation);  // at once, no damping

    void Move(float seconds);       // one camera step
    Vector3 ShownPosition() const;  // with the offset of CameraOffset

protected:
    void OnEnable() override;

private:
    void Aim();

    Quaternion m_Rest;   // rotation without LookAt
    Quaternion m_Aimed;  // rotation that the last step set
};

// Offset of the virtual camera on the same object, in world space. Added after following and confining.
class CameraOffset : public Component {
public:
    Vector3 Offset;
};

// Keeps the virtual camera on the same object inside the bounds of a collider.
class CameraConfiner : public Component {
public:
    OptionalRef<Collider> Volume;
};

}  // namespace Ashvane::Engine
