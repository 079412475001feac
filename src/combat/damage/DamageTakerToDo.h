#pragma once

#include "data/rows/Enumerations.h"

namespace Ashvane {

// Default size and material of targets that don't define their own, such as breakable objects and bombs.
class DamageTakerToDo {
public:
    static constexpr float ToDoRadius() { return 0.5f; }
    static constexpr Tables::BodyMaterial ToDoMaterial() { return Tables::BodyMaterial::None; }
};

}  // namespace Ashvane
