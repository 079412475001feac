#pragma once

#include "engine/assets/Fwd.h"

namespace Ashvane::Engine {

// The component that an object's "model" brings along, for whoever needs the figure itself: mesh colliders, slot
// points.
class ShowsModel {
public:
    virtual ~ShowsModel() = default;
    virtual const Model* ShownModel() const = 0;  // nullptr while there is none
};

}  // namespace Ashvane::Engine
