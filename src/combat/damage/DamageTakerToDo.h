#pragma once

#include "data/rows/Enumerations.h"

namespace Ashvane {

// The body of those who have none of their own: breakable things and bombs.
class DamageTakerToDo {
public:
    static constexpr float ToDoRadius() { return 0.5f; }
    static constexpr Tables::BodyMaterial ToDoMaterial() { return Tables::BodyMaterial::None; }
};

}  // namespace Ashvane
