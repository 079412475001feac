#pragma once

#include <string_view>

#include "data/rows/Enumerations.h"

namespace Tables {

// The body of a monster.
struct RoleResource {
    int ID = 0;
    std::string_view Res;
    BodyMaterial Material{};
};

}  // namespace Tables
