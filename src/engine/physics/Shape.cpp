/*
 * Connects the probes with the two forms of a Shape, box and mesh. For a mesh, the probe and its
 * direction are moved into the mesh's axes, tested there, and the contact is moved back out. The
 * axes are unit vectors without scale, so distances need no conversion. Balls and rays use the
 * direct formulas against boxes; the remaining pairs, apart from rays against meshes, go through
 * hulls.
 */
#include "engine/physics/Shape.h"

namespace Ashvane::Engine {

namespace {

// Transforms a point into the mesh's own axes.
Vector3 IntoMesh(const Shape& shape, Vector3 point) { return shape.Box.ToLocal(point - shape.Box.Center); }

// Copies the whole hull first, which keeps Count and Radius; moving and turning don't change them.
Hull IntoMesh(const Shape& shape, const Hull& hull) {
    Hull inside = hull;
    for (int i = 0; i < hull.Count; i++) inside.Points[i] = IntoMesh(shape, hull.Points[i]);
    return inside;
}

// The normal is a direction, so it is turned but not shifted by the center.
Contact OutOfMesh(const Shape& shape, const Contact& contact) {
    return {shape.Box.Center + shape.Box.ToWorld(contact.Point), shape.Box.ToWorld(contact.Normal)};
}

Hull HullOf(const BallProbe& ball) { return {.Points = {ball.Center}, .Count = 1, .Radius = ball.Radius}; }

bool Touch(const Shape& shape, const Hull& hull) {
    if (shape.Mesh != nullptr) return shape.Mesh->Touches(IntoMesh(shape, hull));
    return GapBetween(hull, HullOf(shape.Box)).Distance <= 0;
}

float SweptDistance(const Shape& shape, const Hull& hull, Vector3 direction, float length, Contact& contact) {
    if (shape.Mesh == nullptr) return DistanceTo(HullOf(shape.Box), hull, direction, length, contact);
    const float distance = shape.Mesh->DistanceTo(IntoMesh(shape, hull), shape.Box.ToLocal(direction), length, contact);
    // Runs after a miss as well and then transforms whatever the contact held, so callers may read
    // it only if the distance isn't Never.
    contact = OutOfMesh(shape, contact);
    return distance;
}

}  // namespace

// The mesh's bounds lie in its own axes and needn't be centered on its origin. They become a
// turned box, around which BoundsOf puts an upright one: extents of 1 turned by 45 degrees about y
// reach about 1.41 along x and z.
Bounds Shape::Reach() const {
    if (Mesh == nullptr) return BoundsOf(Box);
    RoundedBox around = Box;
    const Bounds reach = Mesh->Reach();
    around.Center += Box.ToWorld(reach.Center);
    around.Half = reach.Extents;
    return BoundsOf(around);
}

float RayProbe::DistanceTo(const Shape& shape, Vector3 direction, float length, Contact& contact) const {
    if (shape.Mesh != nullptr) {
        const Vector3 way = shape.Box.ToLocal(direction);
        const float distance = shape.Mesh->DistanceTo(IntoMesh(shape, Center), way, length, contact);
        contact = OutOfMesh(shape, contact);
        return distance;
    }
    return BallProbe{Center, 0}.DistanceTo(shape, direction, length, contact);
}

bool BallProbe::Touches(const Shape& shape) const {
    // Engine:: is needed because the member of the same name hides the free function.
    return shape.Mesh != nullptr ? Touch(shape, HullOf(*this)) : Engine::Touches(shape.Box, Center, Radius);
}

float BallProbe::DistanceTo(const Shape& shape, Vector3 direction, float length, Contact& contact) const {
    if (shape.Mesh != nullptr) return SweptDistance(shape, HullOf(*this), direction, length, contact);
    const float distance = Engine::DistanceTo(shape.Box, Center, Radius, direction, length);
    // ContactAt multiplies the direction by the distance, so it must not get the infinite Never.
    if (distance != Never) contact = ContactAt(shape.Box, Center, Radius, direction, distance);
    return distance;
}

bool HullProbe::Touches(const Shape& shape) const { return Touch(shape, m_Hull); }

// Tests the hull made in the constructor; changing Center afterwards doesn't move it.
float HullProbe::DistanceTo(const Shape& shape, Vector3 direction, float length, Contact& contact) const {
    return SweptDistance(shape, m_Hull, direction, length, contact);
}

}  // namespace Ashvane::Engine
