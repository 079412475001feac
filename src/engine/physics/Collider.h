#pragma once

#include "engine/physics/Fwd.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// A body that the queries of Physics.h find while it is enabled on an active object. They see it where it stands, and
// as large as it was when it was last enabled or moved.
class Collider : public Component {
public:
    bool IsTrigger = false;  // things pass through it; a character controller that does is reported

    Bounds WorldBounds() const;
    Vector3 ClosestOnBounds(Vector3 point) const;
    bool Raycast(Vector3 origin, Vector3 direction, float length, Hit& hit) const;  // this one only, whatever its layer

    virtual Shape ReadShape() const = 0;  // as it is now

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class ColliderWorld;
    int m_Slot = -1;  // in the world of colliders, while it is there
};

}  // namespace Ashvane::Engine
