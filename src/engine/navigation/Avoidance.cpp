#include "engine/navigation/Avoidance.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

namespace Ashvane::Engine {

namespace {

constexpr float Foresight = 1.0f;  // seconds
constexpr float Never = std::numeric_limits<float>::infinity();

Vector3 Level(Vector3 vector) { return {vector.x, 0, vector.z}; }

// Seconds until two circles touch; 0 when they overlap and still approach each other.
float TimeToMeet(Vector3 offset, Vector3 approach, float radii) {
    const float nearing = Dot(offset, approach), squaredSpeed = Dot(approach, approach);
    if (nearing <= 0) return Never;
    const float gap = Dot(offset, offset) - radii * radii, root = nearing * nearing - squaredSpeed * gap;
    if (gap <= 0) return 0;
    return root > 0 ? (nearing - std::sqrt(root)) / squaredSpeed : Never;
}

// Whether two agents would only brush each other's sides, so that they can slip past.
bool Graze(Vector3 offset, Vector3 approach) {
    constexpr float SquaredCosine = 0.25f;  // cos² of 60 degrees, the least angle between their offset and the approach
    const float nearing = Dot(offset, approach);
    return nearing * nearing <= SquaredCosine * Dot(offset, offset) * Dot(approach, approach);
}

// The directions that Steer tries, by rising cost: close to the wanted direction is better. Angles are in degrees to
// the right, and to the left for an agent that passes on the left.
struct Way {
    float Angle, Cost;
    bool Waits = false;
};
constexpr std::array Ways{Way{0, 0},        Way{20, 0.1f},   Way{-20, 0.11f}, Way{45, 0.3f},    Way{-45, 0.31f},
                          Way{80, 0.6f},    Way{-80, 0.61f}, Way{110, 0.8f},  Way{-110, 0.81f}, Way{140, 0.95f},
                          Way{-140, 0.96f}, Way{0, 1, true}, Way{180, 1.3f}};

}  // namespace

bool Walker::GivesWayTo(const Walker& other) const {
    if (other.Id == Id || other.Priority != Priority) return other.Priority < Priority;
    return !other.Walking || other.Id < Id;
}

Vector3 Steer(const Walker& self, Vector3 direction, float speed, float distance, Side side,
              std::span<const Walker> others) {
    const float horizon = std::min(Foresight, distance / speed);
    std::array<const Walker*, 16> near;
    std::size_t count = 0;
    for (const Walker& other : others) {
        const Vector3 offset = Level(other.Position - self.Position);
        const float reach = self.Radius + other.Radius + 2 * speed * horizon;
        if (Dot(offset, offset) > reach * reach || std::abs(other.Position.y - self.Position.y) > 1) continue;
        if (self.GivesWayTo(other) && count < near.size()) near[count++] = &other;
    }
    if (count == 0) return direction;
    const auto danger = [&](Vector3 velocity) {  // from 0 to 1: the sooner the collision, the higher
        float soonest = horizon, left = Never, right = Never;
        for (std::size_t i = 0; i < count; i++) {
            const Vector3 offset = Level(near[i]->Position - self.Position), approach = velocity - near[i]->Velocity;
            const float time = TimeToMeet(offset, approach, self.Radius + near[i]->Radius);
            float& first = !Graze(offset, approach) ? soonest : Cross(approach, offset).y < 0 ? left : right;
            first = std::min(first, time);
        }
        soonest = std::min(soonest, std::max(left, right));  // agents on both sides block the way between them
        return soonest < horizon ? 1 - soonest / Foresight : 0;
    };
    Vector3 best = direction;
    float least = Never;
    for (const Way& way : Ways) {
        if (way.Cost >= least) break;
        if (side.Stays && way.Angle < 0) continue;
        const Vector3 turned =
            way.Waits ? Vector3{} : AngleAxis(side.Left ? -way.Angle : way.Angle, {0, 1, 0}) * direction;
        const float cost = way.Cost + danger(turned * speed);
        if (cost < least) least = cost, best = turned;
    }
    return best;
}

Vector3 StepAside(const Walker& self, std::span<const Walker> others) {
    Vector3 push;
    for (const Walker& other : others) {
        const Vector3 offset = Level(self.Position - other.Position);
        const float radii = self.Radius + other.Radius;
        if (Dot(offset, offset) >= radii * radii || std::abs(other.Position.y - self.Position.y) > 1) continue;
        const bool pushes = self.Walking || (other.Walking && other.Priority < self.Priority);
        if (!pushes || !self.GivesWayTo(other)) continue;
        const float distance = Length(offset);
        push += (distance > 1e-3f ? offset / distance : Vector3{1, 0, 0}) * (radii - distance);
    }
    return push;
}

}  // namespace Ashvane::Engine
