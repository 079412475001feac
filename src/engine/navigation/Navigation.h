#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/navigation/Fwd.h"
#include "engine/navigation/NavRay.h"

namespace Ashvane::Engine {

// Queries on the navigation mesh. Each type of agent has one, built from the solid colliders when a scene loads.
// Heights are those of the floor. Main thread only.
namespace Navigation {

int Area(std::string_view name);  // index in the project's list of areas, -1 when unknown
int AgentTypeCount();
int AgentTypeAt(int index);
std::string AgentTypeName(int type);  // empty when unknown

std::optional<Vector3> Sample(Vector3 point, float maxDistance, NavFilter filter);     // nearest point by 3D distance
NavRay Raycast(Vector3 from, Vector3 to, NavFilter filter = {});                       // along the surface
std::optional<std::vector<Vector3>> Path(Vector3 from, Vector3 to, NavFilter filter);  // corners; only complete paths
void Triangles(std::vector<Vector3>& vertices, std::vector<int>& indices);             // of the first mesh

// For the engine's frame, not for the game.
// settings of the project file; they count for scenes that load afterwards
void Use(const NavigationSettings& settings);
void MoveAgents();  // runs after the behaviour trees, which steer the agents

}  // namespace Navigation

}  // namespace Ashvane::Engine
