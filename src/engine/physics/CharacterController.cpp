#include "engine/physics/CharacterController.h"

#include "engine/base/PerWorld.h"
#include "engine/physics/ColliderWorld.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

namespace {

constexpr float Steep = 0.7f;  // surfaces whose normal has a smaller y are walls: steeper than 45 degrees

// One attempt at a move: moves a copy of the capsule, not the object.
class Try {
public:
    Try(const ColliderWorld& world, const CharacterController& mover, const RoundedBox& capsule)
        : m_World(world), m_Mover(mover), m_Capsule(capsule) {}

    Vector3 GetTransform() const { return m_Capsule.Center; }
    float Foot() const { return m_Capsule.Center.y - m_Capsule.Half.y - m_Capsule.Radius; }

    // Moves straight until a solid collider stops it. False when the whole way was free.
    bool Go(Vector3 way, Contact& contact) {
        const Vector3 direction = Normalize(way);
        const HullProbe probe(m_Capsule);
        const float whole = Length(way);
        float length = whole;
        bool stopped = false;
        const Sweep sweep(probe.Center, probe.Reach(), direction);
        m_World.VisitAlong(sweep, length, m_World.StoppedBy(m_Mover.Object().Layer),
                           [&](const ColliderWorld::Body& body) {
                               if (!Stops(*body.Owner)) return;
                               Contact found;
                               const float distance = probe.DistanceTo(body.Form, direction, length, found);
                               if (distance == Never || (stopped && distance >= length)) return;
                               stopped = true, length = distance, contact = found;
                           });
        m_Capsule.Center += direction * length;
        m_Left = direction * (whole - length);
        return stopped;
    }

    // Moves and slides along colliders until the whole way is used up or blocked.
    void Slide(Vector3 way) {
        std::array<Vector3, 4> walls;
        Contact contact;
        for (int met = 0; met < static_cast<int>(walls.size()) && Length(way) > 1e-5f && Go(way, contact);) {
            walls[met++] = WallOf(contact.Normal, way);
            way = Along({walls.data(), static_cast<std::size_t>(met)}, m_Left);
        }
    }

private:
    bool Stops(const Collider& collider) const {
        if (collider.IsTrigger) return false;
        for (const SceneObject* object = &collider.Object(); object != nullptr; object = object->Parent()) {
            if (object == &m_Mover.Object()) return false;  // colliders of the character itself
        }
        return true;
    }

    // Treats slopes that are too steep to walk on as vertical, so that they push the character neither up nor, below an
    // overhang, down.
    static Vector3 WallOf(Vector3 normal, Vector3 way) {
        const Vector3 upright = Normalize(Vector3{normal.x, 0, normal.z});
        return std::abs(normal.y) < Steep && Dot(upright, way) < 0 ? upright : normal;
    }

    // The part of the way that leads into none of the walls: along one wall, along the edge between two, or zero.
    static Vector3 Along(std::span<const Vector3> walls, Vector3 way) {
        const auto isFree = [&](Vector3 candidate) {
            return std::ranges::all_of(walls, [&](Vector3 wall) { return Dot(candidate, wall) > -1e-5f; });
        };
        for (const Vector3 wall : walls) {
            const Vector3 candidate = ProjectOnPlane(way, wall);
            if (isFree(candidate)) return candidate;
        }
        for (std::size_t i = 1; i < walls.size(); i++) {
            const Vector3 crease = Normalize(Cross(walls[i - 1], walls[i]));
            const Vector3 candidate = crease * Dot(way, crease);
            if (isFree(candidate)) return candidate;
        }
        return {};
    }

    const ColliderWorld& m_World;
    const CharacterController& m_Mover;
    RoundedBox m_Capsule;
    Vector3 m_Left;
};

}  // namespace

void CharacterController::Move(Vector3 delta) {
    if (!ActiveAndEnabled()) return;
    auto& world = PerWorld<ColliderWorld>();
    world.Refresh();
    const Try start(world, *this, world.BodyOf(*this).Form.Box);
    Try moved = start;
    moved.Slide(delta);

    // When something stops the character, tries again one step higher, and keeps the result if it leads further.
    const Vector3 level{delta.x, 0, delta.z}, wanted = Normalize(level);
    const auto progress = [&](const Try& attempt) {
        return Dot(attempt.GetTransform() - start.GetTransform(), wanted);
    };
    if (StepHeight > 0 && progress(moved) < Length(level) - 1e-4f) {
        Try stepped = start;
        Contact contact;
        stepped.Go({0, StepHeight, 0}, contact);
        const float lift = stepped.GetTransform().y - start.GetTransform().y;
        stepped.Slide(level);
        const bool landed = stepped.Go({0, -lift, 0}, contact);
        const bool low = !landed || contact.Point.y <= start.Foot() + StepHeight + 1e-4f;
        if (low && progress(stepped) > progress(moved) + 1e-4f) {
            GetTransform().Translate(stepped.GetTransform() - start.GetTransform());
            return;
        }
    }
    GetTransform().Translate(moved.GetTransform() - start.GetTransform());
}

}  // namespace Ashvane::Engine
