#pragma once

#include <string_view>
#include <vector>

#include "data/rows/Enumerations.h"

namespace Tables {

// A playable hero.
struct Role {
    int ID = 0;
    std::string_view Name;
    std::string_view Res;
    std::string_view HeadPortrait;
    bool CanNormalAttackByHold = false;
    std::vector<int> NormalAttackAbility;  // ids of skills, in the order of the combo
    int SpecialAttackAbility = 0;          // id of a skill
    int DashNormalAttackAbility = 0;       // id of a skill
    int DashSpeciallAttackAbility = 0;     // id of a skill
    bool CanDashByHold = false;
    int DashAbilityID = 0;         // id of an ability
    int DashCount = 0;             // number of dashes in a row
    float RotationSpeed = 0;       // degrees per second
    float BasicMovementSpeed = 0;  // metres per second
    float MovementAcceleration = 0;
    int Health = 0;
    std::string_view ShowVideo;
    std::string_view Backstory;
    BodyMaterial Material{};
    std::string_view ShowRes;  // figure in the profile
    Tables::BodyType BodyType{};
    float BodyMass = 0;
    std::string_view TouchBoardTimeline;
    std::string_view JumpTimeline;
    std::string_view FallTimeline;
};

}  // namespace Tables
