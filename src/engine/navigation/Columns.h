#pragma once

#include <memory>
#include <vector>

#include "engine/physics/BoundsTree.h"
#include "engine/physics/Shape.h"

struct rcHeightfield;

namespace Ashvane::Engine {

// One solid collider, as navigation sees it.
struct WalkBody {
    static constexpr int Forbidden = 63;  // nobody may stand on it, nor on what ends at the same height

    Shape Form;
    int Area = 1;  // the area's index + 1: 0 is where nobody can walk
};

// The solid world as columns of matter on a grid: how high each piece reaches, and whether its top can be walked on.
// All navigation meshes of a scene are made from the same columns.
constexpr float WidestWorld = 1000;                   // metres along a side: more would take minutes and all memory
Extent ReachOf(const std::vector<WalkBody>& bodies);  // of one at least
using Columns = std::unique_ptr<rcHeightfield, void (*)(rcHeightfield*)>;
Columns FillColumns(const std::vector<WalkBody>& bodies);  // nullptr without any

}  // namespace Ashvane::Engine
