#pragma once

#include "engine/assets/Fwd.h"

namespace Ashvane::Engine {

// Interface of the component that an object's "model" key adds. Gives the model to other code, such as mesh colliders.
class ShowsModel {
public:
    virtual ~ShowsModel() = default;
    virtual const Model* ShownModel() const = 0;  // nullptr when the object shows no model
};

}  // namespace Ashvane::Engine
