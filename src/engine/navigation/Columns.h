#pragma once

#include <memory>
#include <vector>

#include "engine/physics/BoundsTree.h"
#include "engine/physics/Shape.h"

struct rcHeightfield;

namespace Ashvane::Engine {

// A solid collider as input for the navigation mesh.
struct WalkBody {
    static constexpr int Forbidden = 63;  // not walkable, nor are other surfaces at the same height

    Shape Form;
    int Area = 1;  // the area's index + 1, since 0 means not walkable

    bool operator==(const WalkBody&) const = default;
};

// The scene's colliders as a height field: for each cell of a grid, the solid spans above it and whether their tops are
// walkable. All navigation meshes of a scene are made from the same columns.
constexpr float WidestWorld = 1000;  // metres along a side: a larger scene would take minutes and too much memory
Extent ReachOf(const std::vector<WalkBody>& bodies);  // needs at least one body
using Columns = std::unique_ptr<rcHeightfield, void (*)(rcHeightfield*)>;
Columns FillColumns(const std::vector<WalkBody>& bodies);  // nullptr without bodies

}  // namespace Ashvane::Engine
