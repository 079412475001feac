#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

class Collider;

// A view that follows somebody. Its transform is that of the view, before offsets and shaking. Of several that are
// enabled the one enabled last is live.
class VirtualCamera : public Component {
public:
    Ref<Transform> Follow;  // none: the view stays where it is
    Ref<Transform> LookAt;  // the view turns only as far as it must to keep this near its middle
    Vector3 FollowOffset;   // from the followed one, in world space

    void Warp(Vector3 position, Quaternion rotation);  // at once, no damping

    void Move(float seconds);       // one camera step
    Vector3 ShownPosition() const;  // with the offset

protected:
    void OnEnable() override;

private:
    void Aim();

    Quaternion m_Rest;   // where it looks when nothing turns it
    Quaternion m_Aimed;  // as turned last
};

// Shifts the view of the virtual camera on the same object. Added last, in world space.
class CameraOffset : public Component {
public:
    Vector3 Offset;
};

// Keeps the virtual camera on the same object inside the bounds of a collider.
class CameraConfiner : public Component {
public:
    Ref<Collider> Volume;
};

}  // namespace Ashvane::Engine
