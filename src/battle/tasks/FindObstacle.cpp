/*
 * Looks for pillars around the monster, computes a point on the side turned away from the hero,
 * and walks to the first point that passes the ground test. The search returns the point together
 * with whether a path leads there, and the walk gets a time limit only if none does.
 */
#include <algorithm>
#include <array>

#include "battle/tasks/EvasionTask.h"
#include "core/helpers/LayerDefine.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

namespace Ashvane {

// Hides from the hero behind the nearest obstacle that is large enough.
class FindObstacle : public EvasionTask {
    struct HidePosition {
        Engine::Vector3 Point;
        bool Reachable = false;  // a path leads there; otherwise the monster may only come near
    };

    void Execute() override;
    std::optional<HidePosition> FoundHidePosition(const PlayerActor& player) const;
    std::optional<HidePosition> Behind(const Engine::Collider& pillar, const PlayerActor& player) const;
};

DESCRIBE(FindObstacle, (EvasionTask));

CONTENT_KIND(Engine::TreeNode, FindObstacle);

void FindObstacle::Execute() {
    SetWalking();
    const PlayerActor* const player = Player();
    const std::optional<HidePosition> place = player != nullptr ? FoundHidePosition(*player) : std::nullopt;
    if (!place) return End(false);
    GoTo(place->Point, 0.5f);
    // Without a path the monster may never come within the 0.5 of the point, so the time limit has
    // to end the task.
    if (!place->Reachable) LimitTime(AI()->FindObstacleMaxTime);
}

// Searches obstacles in growing circles. Walls are on the same layer, but there is no ground to stand on behind them.
std::optional<FindObstacle::HidePosition> FindObstacle::FoundHidePosition(const PlayerActor& player) const {
    constexpr int Circles = 50;
    std::array<Engine::Ref<Engine::Collider>, 64> found;
    std::vector<Engine::Ref<Engine::Collider>> seen;
    for (int i = 1; i <= Circles; i++) {
        // With a largest range of 25, the radii are 0.5, 1, 1.5 and so on up to 25. Nearer pillars
        // are thus tried first, though within one circle the order is that of the physics query.
        const float radius = AI()->FindObstacleMaxRange * float(i) / Circles;
        const int count = Engine::Physics::OverlapSphere(Self()->Position(), radius, LayerDefine::Pillar().Mask, found);
        for (int k = 0; k < count; k++) {
            // A larger circle finds the pillars of the smaller ones again; those have already been
            // rejected, so they aren't tested twice.
            if (std::ranges::find(seen, found[k]) != seen.end()) continue;
            seen.push_back(found[k]);
            if (const auto place = Behind(*found[k], player)) return place;
        }
    }
    return std::nullopt;
}

std::optional<FindObstacle::HidePosition> FindObstacle::Behind(const Engine::Collider& pillar,
                                                               const PlayerActor& player) const {
    const Engine::Vector3 center = pillar.GetTransform().Position();
    // Flattened before it is normalized, so a difference in height neither tilts the direction nor
    // shortens the step along the ground.
    const Engine::Vector3 away = Normalize(Engine::ProjectOnPlane(center - player.Position(), {0, 1, 0}));
    const float radius = Agent()->Radius();
    // With the hero at x = 0, a pillar at x = 10 and an agent radius of 0.5, the point is at x =
    // 11. The offset counts from the pillar's center, and the height is the hero's.
    const Engine::Vector3 point = Engine::Vector3{center.x, player.Position().y, center.z} + away * (2 * radius);
    if (!Sample(point, radius)) return std::nullopt;
    const auto way = Engine::Navigation::Path(Agent()->GetTransform().Position(), point, Self()->NavMeshQueryFilter());
    // A point without a path is still returned, with Reachable left false, which makes Execute set
    // the time limit.
    if (!way) return HidePosition{.Point = point};
    return HidePosition{.Point = way->back(), .Reachable = true};
}

}  // namespace Ashvane
