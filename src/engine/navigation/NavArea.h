#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// What an object's "area" brings along: the navigation area of its colliders and of those below it.
class NavArea : public Component {
public:
    std::string Area;
};

}  // namespace Ashvane::Engine
