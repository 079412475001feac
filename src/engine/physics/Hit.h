#pragma once

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/physics/Fwd.h"

namespace Ashvane::Engine {

// One hit of a cast.
struct Hit {
    Vector3 Point, Normal;
    float Distance = 0;
    Ref<Collider> Body;
};

enum class Triggers { Find, Ignore };

}  // namespace Ashvane::Engine
