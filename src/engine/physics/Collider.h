#pragma once

#include "engine/physics/Fwd.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// A shape that the queries of Physics.h find while it is enabled on an active object. Queries use its current position,
// but read its shape and size only when it was enabled or moved.
class Collider : public Component {
public:
    bool IsTrigger = false;  // not solid: it reports character controllers that enter and leave

    Bounds WorldBounds() const;
    Vector3 ClosestOnBounds(Vector3 point) const;
    // Tests only this collider, whatever its layer.
    bool Raycast(Vector3 origin, Vector3 direction, float length, Hit& hit) const;

    virtual Shape ReadShape() const = 0;  // the current shape

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class ColliderWorld;
    int m_Slot = -1;  // index in ColliderWorld; -1 while it isn't in it
};

}  // namespace Ashvane::Engine
