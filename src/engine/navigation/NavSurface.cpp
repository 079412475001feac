/*
 * Answers nearest-point, ray, path and sliding queries on the Detour mesh of one agent type.
 * Nearest turns a point into a spot, a polygon with a position, and the other queries start from
 * such spots. Detour works on the mesh, so resulting positions are then put on the floor collider
 * by a short physics ray. The const methods still write to one shared filter and query object, so
 * two queries on the same surface must not run at once.
 */
#include "engine/navigation/NavSurface.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <algorithm>
#include <cfloat>

#include "engine/base/Error.h"
#include "engine/physics/Physics.h"

namespace Ashvane::Engine {

namespace {

// A longer way is cut off at this length, and Path then reports none.
constexpr int LongestWay = 512;  // polygons
constexpr int MostCorners = 128;

// Finds the nearest point among the polygons that Detour passes to it.
class NearestPoint : public dtPolyQuery {
public:
    NearestPoint(const dtNavMeshQuery& query, Vector3 point) : m_Query(query), m_Point(point) {}

    // Detour may call this several times in one query, so the best result is kept in members
    // across the batches.
    void process(const dtMeshTile*, dtPoly**, dtPolyRef* polygons, int count) override {
        for (int i = 0; i < count; i++) {
            Vector3 position;
            // Detour takes a pointer to three floats, so Vector3 must hold x, y and z next to each
            // other.
            m_Query.closestPointOnPoly(polygons[i], &m_Point.x, &position.x, nullptr);
            const float distance = Distance(position, m_Point);
            if (distance < Nearest) Nearest = distance, Polygon = polygons[i], Position = position;
        }
    }

    float Nearest = FLT_MAX;
    // 0 is never a valid Detour reference, so it means that nothing was found.
    dtPolyRef Polygon = 0;
    Vector3 Position;

private:
    const dtNavMeshQuery& m_Query;
    Vector3 m_Point;
};

}  // namespace

NavSurface::NavSurface(SurfaceMesh mesh, const NavigationSettings::Agent& agent, int floorLayers)
    : m_Mesh(std::move(mesh)),
      m_Query(std::make_unique<dtNavMeshQuery>()),
      m_Filter(std::make_unique<dtQueryFilter>()),
      m_Agent(agent),
      m_FloorLayers(floorLayers) {
    // Limits the search of findPath. When the nodes run out, the way ends early and Path refuses
    // it.
    constexpr int Nodes = 2048;
    if (dtStatusFailed(m_Query->init(m_Mesh.get(), Nodes))) throw Error("no memory for ways");
}

// Defined here because the header only declares the Detour types, and unique_ptr needs them
// complete to delete them.
NavSurface::~NavSurface() = default;

const dtQueryFilter& NavSurface::Filter(int areas) const {
    // Keeps the low 16 bits, so a mask of -1 allows each of the 16 flags. The returned reference
    // changes with the next call.
    m_Filter->setIncludeFlags(static_cast<unsigned short>(areas));
    return *m_Filter;
}

Vector3 NavSurface::OnFloor(Vector3 point) const {
    std::array<Hit, 1> hits;
    const float reach = m_Agent.StepHeight;
    // Starts above the point because the floor may be higher than the mesh. With a step height of
    // 0.3 and y = 1, the ray goes from 1.3 down to 0.7. Without a hit the point keeps its height.
    const Vector3 above = point + Vector3{0, reach, 0};
    const bool found = Physics::Raycast(above, {0, -1, 0}, 2 * reach, m_FloorLayers, hits, Triggers::Ignore) > 0;
    return found ? Vector3{point.x, hits[0].Point.y, point.z} : point;
}

// The point is a copy: getPolyHeight puts its height on the polygon before OnFloor looks for the
// floor around it.
NavSpot NavSurface::Settle(unsigned polygon, Vector3 point) const {
    // Fails exactly on an edge; the given height is close enough then.
    m_Query->getPolyHeight(polygon, &point.x, &point.y);
    return {polygon, OnFloor(point)};
}

std::optional<NavSpot> NavSurface::Nearest(Vector3 point, float maxDistance, int areas) const {
    constexpr float Lift = 0.1f;  // metres: the most that the mesh lies above the floor
    // A small box is cheap and often enough; for a maximum of 5 metres the second pass searches
    // the larger one.
    for (const float reach : {std::min(maxDistance, 1.0f), std::min(maxDistance, 1000.0f)}) {
        NearestPoint nearest(*m_Query, point);
        const Vector3 half{reach + Lift, reach + Lift, reach + Lift};
        m_Query->queryPolygons(&point.x, &half.x, &Filter(areas), &nearest);
        // The box reaches further at its corners than at its sides. A find beyond the half side
        // could be farther away than a polygon outside the box, so it doesn't count.
        if (nearest.Polygon == 0 || nearest.Nearest > reach + Lift) continue;
        const NavSpot spot{nearest.Polygon, OnFloor(nearest.Position)};
        // Checked again because OnFloor has changed the height.
        if (Distance(spot.Position, point) <= maxDistance) return spot;
    }
    return std::nullopt;
}

NavRay NavSurface::Raycast(const NavSpot& from, Vector3 to, int areas) const {
    std::array<dtPolyRef, LongestWay> way;
    dtRaycastHit hit{};
    hit.path = way.data(), hit.maxPath = LongestWay;
    m_Query->raycast(from.Polygon, &from.Position.x, &to.x, &Filter(areas), 0, &hit);
    // Detour sets t to FLT_MAX when no edge is in the way, otherwise to the fraction covered: 0.25
    // of an 8 metre ray ends after 2 metres.
    const bool stopped = hit.t <= 1;
    const Vector3 end = stopped ? from.Position + (to - from.Position) * hit.t : to;
    // The end lies in the last polygon that the ray visited.
    const unsigned last = hit.pathCount > 0 ? way[hit.pathCount - 1] : from.Polygon;
    const Vector3 position = Settle(last, end).Position, gone = position - from.Position;
    return {stopped, position, std::hypot(gone.x, gone.z)};
}

bool NavSurface::Sees(const NavSpot& from, Vector3 to, int areas) const {
    dtRaycastHit hit{};
    // Without a buffer for polygons Detour still sets t. If the query fails, t stays 0 and the
    // point counts as not seen.
    m_Query->raycast(from.Polygon, &from.Position.x, &to.x, &Filter(areas), 0, &hit);
    return hit.t > 1;
}

std::optional<std::vector<Vector3>> NavSurface::Path(const NavSpot& from, const NavSpot& to, int areas) const {
    std::array<dtPolyRef, LongestWay> way;
    int length = 0;
    m_Query->findPath(from.Polygon, to.Polygon, &from.Position.x, &to.Position.x, &Filter(areas), way.data(), &length,
                      LongestWay);
    // For an unreachable target findPath returns the way to the closest polygon it found, so only
    // the last polygon tells whether the path is complete.
    if (length == 0 || way[length - 1] != to.Polygon) return std::nullopt;
    std::array<Vector3, MostCorners> corners;
    int count = 0;
    m_Query->findStraightPath(&from.Position.x, &to.Position.x, way.data(), length, &corners[0].x, nullptr, nullptr,
                              &count, MostCorners);
    std::vector<Vector3> path(corners.begin(), corners.begin() + count);
    // Inner corners have the mesh's height. The two ends are spots already on the floor and are
    // put back below.
    for (int i = 1; i + 1 < count; i++) path[i] = OnFloor(path[i]);
    if (count > 0) path.front() = from.Position, path.back() = to.Position;
    return path;
}

NavSpot NavSurface::Slide(const NavSpot& from, Vector3 to, int areas) const {
    std::array<dtPolyRef, 32> visited;
    int count = 0;
    Vector3 reached = from.Position;
    m_Query->moveAlongSurface(from.Polygon, &from.Position.x, &to.x, &Filter(areas), &reached.x, visited.data(), &count,
                              static_cast<int>(visited.size()));
    // The result of moveAlongSurface isn't projected onto the mesh, so Settle has to find its
    // height.
    return Settle(count > 0 ? visited[count - 1] : from.Polygon, reached);
}

void NavSurface::Triangles(std::vector<Vector3>& vertices, std::vector<int>& indices) const {
    // The cast selects the const getTile, since the other overload is private.
    const dtMeshTile& tile = *static_cast<const dtNavMesh&>(*m_Mesh).getTile(0);
    const float* vertex = tile.verts;
    for (int i = 0; i < tile.header->vertCount; i++, vertex += 3) vertices.push_back({vertex[0], vertex[1], vertex[2]});
    for (int i = 0; i < tile.header->polyCount; i++) {
        const dtPoly& polygon = tile.polys[i];
        // Splits the convex polygon into a fan around its first corner: five corners give 0 1 2, 0
        // 2 3 and 0 3 4.
        for (int corner = 2; corner < polygon.vertCount; corner++) {
            indices.insert(indices.end(), {polygon.verts[0], polygon.verts[corner - 1], polygon.verts[corner]});
        }
    }
}

}  // namespace Ashvane::Engine
