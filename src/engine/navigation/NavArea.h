#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Added by an object's "area" key: the navigation area of its colliders and of those below it.
class NavArea : public Component {
public:
    std::string Area;
};

}  // namespace Ashvane::Engine
