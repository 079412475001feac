/*
 * Free functions through which other code reaches the navigation of the current world. They keep
 * no state: each query picks the mesh for the filter's agent type, turns its points into spots and
 * passes them on. Without a mesh the queries return an empty result or a ray that never began.
 * SurfaceFor waits for a mesh that is still being built, so the first query after a scene load can
 * block.
 */
#include "engine/navigation/Navigation.h"

#include <algorithm>

#include "engine/base/PerWorld.h"
#include "engine/loop/Time.h"
#include "engine/navigation/NavigationWorld.h"
#include "engine/navigation/Walkers.h"

namespace Ashvane::Engine::Navigation {

namespace {

const NavigationSettings& Settings() { return PerWorld<NavigationWorld>().Settings(); }
const NavSurface* SurfaceFor(NavFilter filter) { return PerWorld<NavigationWorld>().SurfaceFor(filter.AgentType); }

}  // namespace

int Area(std::string_view name) {
    const auto& areas = Settings().Areas;
    const auto found = std::ranges::find(areas, name);
    return found != areas.end() ? static_cast<int>(found - areas.begin()) : -1;
}

// An agent type's id is its index in the settings.
int AgentTypeCount() { return static_cast<int>(Settings().Agents.size()); }
int AgentTypeAt(int index) { return index >= 0 && index < AgentTypeCount() ? index : -1; }
// AgentTypeAt serves as the bounds check before the index is used.
std::string AgentTypeName(int type) { return AgentTypeAt(type) >= 0 ? Settings().Agents[type].Name : std::string(); }

std::optional<Vector3> Sample(Vector3 point, float maxDistance, NavFilter filter) {
    const NavSurface* const surface = SurfaceFor(filter);
    // Uses the caller's distance, unlike the other queries, whose points must lie within the short
    // reach of Under.
    const auto spot = surface != nullptr ? surface->Nearest(point, maxDistance, filter.AreaMask) : std::nullopt;
    return spot ? std::optional(spot->Position) : std::nullopt;
}

NavRay Raycast(Vector3 from, Vector3 to, NavFilter filter) {
    const NavSurface* const surface = SurfaceFor(filter);
    const auto spot = surface != nullptr ? surface->Under(from, filter.AreaMask) : std::nullopt;
    if (!spot) return {.Stopped = true, .Position = from, .Began = false};
    NavRay ray = surface->Raycast(*spot, to, filter.AreaMask);
    // The surface measured from the spot, which can lie beside the requested start, so the
    // distance is taken again from there.
    ray.Distance = std::hypot(ray.Position.x - from.x, ray.Position.z - from.z);
    return ray;
}

std::optional<std::vector<Vector3>> Path(Vector3 from, Vector3 to, NavFilter filter) {
    const NavSurface* const surface = SurfaceFor(filter);
    if (surface == nullptr) return std::nullopt;
    const auto start = surface->Under(from, filter.AreaMask), end = surface->Under(to, filter.AreaMask);
    if (!start || !end) return std::nullopt;
    // Both ends of the result are the spots on the mesh, not the exact points passed in.
    return surface->Path(*start, *end, filter.AreaMask);
}

void Triangles(std::vector<Vector3>& vertices, std::vector<int>& indices) {
    // The surface appends, and its indices count from 0, so they fit only if the list of vertices
    // starts empty.
    vertices.clear();
    indices.clear();
    // The default filter has agent type 0, the first mesh.
    if (const NavSurface* const surface = SurfaceFor({})) surface->Triangles(vertices, indices);
}

void Use(const NavigationSettings& settings) { PerWorld<NavigationWorld>().Use(settings); }
void MoveAgents() { PerWorld<Walkers>().Step(Time::Delta()); }

}  // namespace Ashvane::Engine::Navigation
