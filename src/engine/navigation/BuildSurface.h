#pragma once

#include <memory>

#include "engine/navigation/Columns.h"
#include "engine/navigation/NavigationSettings.h"

class dtNavMesh;

namespace Ashvane::Engine {

// The navigation mesh for one type of agent. Each polygon's area and flag give its navigation area.
using SurfaceMesh = std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)>;

// Only reads the columns, so several threads can build meshes from them at once. nullptr when nothing is walkable.
SurfaceMesh BuildSurface(const Columns& columns, const NavigationSettings::Agent& agent);

}  // namespace Ashvane::Engine
