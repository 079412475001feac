#pragma once

#include "data/rows/Enumerations.h"

namespace Ashvane {

// Which ability to make, and what kind it shall be.
struct AbilityDescriptor {
    int ID = 0;  // of its asset
    Tables::SkillType SkillType = Tables::SkillType::None;
    Tables::GodType GodType = Tables::GodType::None;
};

}  // namespace Ashvane
