/*
 * Keeps a collider in its world's ColliderWorld while it is enabled and answers questions about
 * this one collider. The queries look up the body by its slot and call Refresh first, since the
 * stored form may predate a move.
 */
#include "engine/physics/Collider.h"

#include "engine/base/PerWorld.h"
#include "engine/physics/ColliderWorld.h"
#include "engine/physics/Hit.h"
#include "engine/physics/TriggerReports.h"

namespace Ashvane::Engine {

void Collider::OnEnable() { PerWorld<ColliderWorld>().Add(*this); }

void Collider::OnDisable() {
    PerWorld<ColliderWorld>().Remove(*this);
    PerWorld<TriggerReports>().Forget(*this);
}

Bounds Collider::WorldBounds() const {
    // Without a slot there is no stored form, so the shape is read afresh.
    if (m_Slot < 0) return ReadShape().Reach();
    auto& world = PerWorld<ColliderWorld>();
    world.Refresh();
    return world.BodyOf(*this).Form.Reach();
}

// With bounds from -1 to 1 on each axis, (3, 0.5, -2) gives (1, 0.5, -1); a point inside comes
// back unchanged.
Vector3 Collider::ClosestOnBounds(Vector3 point) const {
    const auto [center, extents] = WorldBounds();
    const Vector3 low = center - extents, high = center + extents;
    return {Clamp(point.x, low.x, high.x), Clamp(point.y, low.y, high.y), Clamp(point.z, low.z, high.z)};
}

bool Collider::Raycast(Vector3 origin, Vector3 direction, float length, Hit& hit) const {
    if (m_Slot < 0) return false;
    auto& world = PerWorld<ColliderWorld>();
    world.Refresh();
    const Vector3 way = Normalize(direction);
    Contact contact;
    const float distance = RayProbe{origin}.DistanceTo(world.BodyOf(*this).Form, way, length, contact);
    if (distance == Never) return false;
    // Written only on success, so a miss leaves the caller's hit as it was.
    hit = {contact.Point, contact.Normal, distance, world.BodyOf(*this).Owner};
    return true;
}

}  // namespace Ashvane::Engine
