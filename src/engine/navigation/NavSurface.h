#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/navigation/BuildSurface.h"
#include "engine/navigation/NavRay.h"
#include "engine/navigation/NavSpot.h"

class dtNavMeshQuery;
class dtQueryFilter;

namespace Ashvane::Engine {

// Queries on the navigation mesh of one type of agent. `areas` is a mask.
class NavSurface {
public:
    NavSurface(SurfaceMesh mesh, const NavigationSettings::Agent& agent, int floorLayers);
    ~NavSurface();

    // The nearest point by 3D distance.
    std::optional<NavSpot> Nearest(Vector3 point, float maxDistance, int areas) const;
    // For agents and path ends, which may lie slightly off the mesh.
    std::optional<NavSpot> Under(Vector3 point, int areas) const {
        return Nearest(point, m_Agent.Radius + 0.2f, areas);
    }

    NavRay Raycast(const NavSpot& from, Vector3 to, int areas) const;
    bool Sees(const NavSpot& from, Vector3 to, int areas) const;  // whether the straight way is on the mesh
    // All corners, including both ends. None when there is no complete path.
    std::optional<std::vector<Vector3>> Path(const NavSpot& from, const NavSpot& to, int areas) const;
    // Moves towards `to`, sliding along the mesh's edges.
    NavSpot Slide(const NavSpot& from, Vector3 to, int areas) const;

    const NavigationSettings::Agent& Agent() const { return m_Agent; }
    void Triangles(std::vector<Vector3>& vertices, std::vector<int>& indices) const;

private:
    const dtQueryFilter& Filter(int areas) const;
    Vector3 OnFloor(Vector3 point) const;
    NavSpot Settle(unsigned polygon, Vector3 point) const;

    SurfaceMesh m_Mesh;
    std::unique_ptr<dtNavMeshQuery> m_Query;
    std::unique_ptr<dtQueryFilter> m_Filter;
    NavigationSettings::Agent m_Agent;
    int m_FloorLayers;
};

}  // namespace Ashvane::Engine
