#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/navigation/Fwd.h"
#include "engine/navigation/NavRay.h"

namespace Ashvane::Engine {

// Where one can walk: a mesh for each type of agent, built from the solid colliders when a scene loads.
// Heights are those of the floor. Main thread only.
namespace Navigation {

int Area(std::string_view name);  // its index among the project's areas, -1 when unknown
int AgentTypeCount();
int AgentTypeAt(int index);
std::string AgentTypeName(int type);  // empty when unknown

std::optional<Vector3> Sample(Vector3 point, float maxDistance, NavFilter filter);     // the nearest point in 3D
NavRay Raycast(Vector3 from, Vector3 to, NavFilter filter = {});                       // along the surface
std::optional<std::vector<Vector3>> Path(Vector3 from, Vector3 to, NavFilter filter);  // corners; only complete paths
void Triangles(std::vector<Vector3>& vertices, std::vector<int>& indices);             // of the first mesh

// For the frame, not for the game.
void Use(const NavigationSettings& settings);  // of the project; scenes that load from then on get their meshes
void MoveAgents();                             // after the tasks that steer them

}  // namespace Navigation

}  // namespace Ashvane::Engine
