/*
 * Picks a random point by collecting the triangles of the navigation mesh whose three corners all
 * pass the test, drawing one of them and blending its corners.
 */
#include "core/helpers/AIUtility.h"

#include <vector>

#include "core/helpers/EngineExtension.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"

namespace Ashvane {

std::optional<Engine::Vector3> AIUtility::GetNavMeshRandomPos(const Engine::NavAgent& agent, Engine::Vector2 position,
                                                              float radius) {
    std::vector<Engine::Vector3> vertices;
    std::vector<int> indices;
    Engine::Navigation::Triangles(vertices, indices);
    const auto fits = [&](int index) {
        const Engine::Vector2 way = EngineExtension::ToVector2(vertices[std::size_t(index)]) - position;
        // The cheap distance test stands first, so that `CanReach` runs only for corners in range.
        // With a radius of 9, corners up to 3 units away pass.
        return Dot(way, way) <= radius && agent.CanReach(vertices[std::size_t(index)]);
    };
    std::vector<std::size_t> candidates;  // first index of each triangle
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
        if (fits(indices[i]) && fits(indices[i + 1]) && fits(indices[i + 2])) candidates.push_back(i);
    }
    if (candidates.empty()) return std::nullopt;
    const std::size_t chosen = candidates[std::size_t(Engine::Random::Int(0, int(candidates.size())))];
    const auto corner = [&](int which) { return vertices[std::size_t(indices[chosen + std::size_t(which)])]; };
    // A point on the side between the first two corners, then one between it and the third corner:
    // both blends stay inside the triangle.
    const Engine::Vector3 onSide = Engine::Lerp(corner(0), corner(1), Engine::Random::Float(0, 1));
    return Engine::Lerp(onSide, corner(2), Engine::Random::Float(0, 1));
}

}  // namespace Ashvane
