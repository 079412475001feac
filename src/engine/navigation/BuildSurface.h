#pragma once

#include <memory>

#include "engine/navigation/Columns.h"
#include "engine/navigation/NavigationSettings.h"

class dtNavMesh;

namespace Ashvane::Engine {

// The walkable surface for one kind of body. Each polygon's area and flag name its navigation area.
using SurfaceMesh = std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)>;

// From columns that are only read: surfaces of several kinds can be built at once. nullptr when nobody can stand
// anywhere.
SurfaceMesh BuildSurface(const Columns& columns, const NavigationSettings::Agent& agent);

}  // namespace Ashvane::Engine
