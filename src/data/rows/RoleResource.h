#pragma once

#include <string>

#include "data/rows/Enumerations.h"

namespace Tables {

// The body of a monster.
struct RoleResource {
    int ID = 0;
    std::string Res;
    BodyMaterial Material{};
};

}  // namespace Tables
