#pragma once

#include <string>

#include "data/tables/Enumerations.h"

namespace Tables {

// The body of a monster.
struct RoleResource {
    int ID = 0;
    std::string Res;
    BodyMaterial Material{};
};

}  // namespace Tables
