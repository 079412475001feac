#pragma once

#include "data/rows/Enumerations.h"

namespace Ashvane {

// Which ability to create, and the skill type and god for its tag.
struct AbilityDescriptor {
    int ID = 0;  // of its asset
    Tables::SkillType SkillType = Tables::SkillType::None;
    Tables::GodType GodType = Tables::GodType::None;
};

}  // namespace Ashvane
