/*
 * Turns a heightfield into a Detour navigation mesh for one size of agent. OutlineFloors runs the
 * Recast stages, each of which needs the result of the one before, and BuildSurface renumbers the
 * areas and packs the polygons into a mesh of a single tile. A stage that fails throws through
 * Expect, and the owning pointers then free the intermediate results. Missing columns or an empty
 * polygon mesh give a null mesh instead of an error.
 */
#include "engine/navigation/BuildSurface.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/Error.h"

namespace Ashvane::Engine {

namespace {

// Must not exceed DT_VERTS_PER_POLYGON, which is 6, or dtCreateNavMeshData refuses the polygons.
constexpr int Corners = 6;  // the most corners of a polygon

void Expect(bool done) {
    if (!done) throw Error("no memory for a navigation mesh");
}

// Pairs an object with its library's own free function, because these types mustn't be released
// with delete.
template <class T> using Made = std::unique_ptr<T, void (*)(T*)>;
template <class T> Made<T> Make(T* (*allocate)(), void (*free)(T*)) {
    Made<T> made(allocate(), free);
    Expect(made != nullptr);
    return made;
}

// An agent's size in cells, rounded up.
int CellsUp(float size, float cell) { return static_cast<int>(std::ceil(size / cell - 0.01f)); }

struct Polygons {
    Made<rcPolyMesh> Flat = Make(rcAllocPolyMesh, rcFreePolyMesh);
    Made<rcPolyMeshDetail> Detail = Make(rcAllocPolyMeshDetail, rcFreePolyMeshDetail);  // adds height detail
};

// Shrinks the walkable area by the agent's radius, then splits it into regions and traces their outlines.
Polygons OutlineFloors(rcHeightfield& columns, const NavigationSettings::Agent& agent) {
    rcContext context(false);
    const float cell = columns.cs;
    const int radius = CellsUp(agent.Radius, cell);
    // Height rounds up and step rounds down, so the agent is never taken for smaller or more agile
    // than it is. The 0.01 absorbs rounding errors: 0.4 / 0.1 stays 4 even if it comes out just
    // below.
    const int height = CellsUp(agent.Height, columns.ch),
              step = static_cast<int>(agent.StepHeight / columns.ch + 0.01f);
    const auto floors = Make(rcAllocCompactHeightfield, rcFreeCompactHeightfield);
    Expect(rcBuildCompactHeightfield(&context, height, step, columns, *floors));
    // Has to precede the distance field, which measures from the edges of the area that is left
    // and which rcBuildRegions reads.
    Expect(rcErodeWalkableArea(&context, radius, *floors));
    Expect(rcBuildDistanceField(&context, *floors));
    // With cells of 0.15 this gives 44 and 880 cells. Isolated regions below the first are
    // dropped, and regions below the second are joined to a neighbour where possible.
    const int smallest = static_cast<int>(1 / (cell * cell)), merged = 20 * smallest;  // 1 and 20 square metres
    Expect(rcBuildRegions(&context, *floors, 0, smallest, merged));

    const auto outlines = Make(rcAllocContourSet, rcFreeContourSet);
    constexpr float Deviation = 1;  // cells: how far simplified outlines may lie off the exact ones
    Expect(rcBuildContours(&context, *floors, Deviation, CellsUp(12, cell), *outlines));
    Polygons polygons;
    Expect(rcBuildPolyMesh(&context, *outlines, Corners, *polygons.Flat));
    Expect(rcBuildPolyMeshDetail(&context, *polygons.Flat, *floors, 1, columns.ch, *polygons.Detail));
    return polygons;
}

}  // namespace

SurfaceMesh BuildSurface(const Columns& columns, const NavigationSettings::Agent& agent) {
    SurfaceMesh mesh(nullptr, dtFreeNavMesh);
    if (columns == nullptr) return mesh;
    const Polygons polygons = OutlineFloors(*columns, agent);
    rcPolyMesh& flat = *polygons.Flat;
    const rcPolyMeshDetail& detail = *polygons.Detail;
    if (flat.npolys == 0) return mesh;
    for (int i = 0; i < flat.npolys; i++) {
        // Area 0 is Recast's null area, so walkable ones arrive counted from 1. Area 3 becomes 2
        // with flag 1 << 2 = 4. The flag has 16 bits, so an area above 15 after the decrement
        // would lose its bit.
        flat.areas[i]--;
        flat.flags[i] = static_cast<unsigned short>(1u << flat.areas[i]);
    }
    dtNavMeshCreateParams parts{};
    // The parameters only borrow these arrays, so polygons must live until dtCreateNavMeshData has
    // copied them.
    parts.verts = flat.verts, parts.vertCount = flat.nverts;
    parts.polys = flat.polys, parts.polyCount = flat.npolys, parts.nvp = flat.nvp;
    parts.polyAreas = flat.areas, parts.polyFlags = flat.flags;
    parts.detailMeshes = detail.meshes;
    parts.detailVerts = detail.verts, parts.detailVertsCount = detail.nverts;
    parts.detailTris = detail.tris, parts.detailTriCount = detail.ntris;
    std::ranges::copy(flat.bmin, parts.bmin);
    std::ranges::copy(flat.bmax, parts.bmax);
    parts.walkableRadius = agent.Radius, parts.walkableHeight = agent.Height, parts.walkableClimb = agent.StepHeight;
    parts.cs = flat.cs, parts.ch = flat.ch;
    parts.buildBvTree = true;

    unsigned char* bytes = nullptr;
    int size = 0;
    Expect(dtCreateNavMeshData(&parts, &bytes, &size));
    mesh.reset(dtAllocNavMesh());
    // DT_TILE_FREE_DATA makes the mesh the owner of the bytes, which dtFreeNavMesh releases along
    // with it.
    Expect(mesh != nullptr && dtStatusSucceed(mesh->init(bytes, size, DT_TILE_FREE_DATA)));
    return mesh;
}

}  // namespace Ashvane::Engine
