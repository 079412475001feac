#pragma once

#include <string_view>
#include <vector>

#include "data/rows/Enumerations.h"

namespace Tables {

// A hero to play.
struct Role {
    int ID = 0;
    std::string_view Name;
    std::string_view Res;
    std::string_view HeadPortrait;
    bool CanNormalAttackByHold = false;
    std::vector<int> NormalAttackAbility;  // skills, one after the other
    int SpecialAttackAbility = 0;          // a skill
    int DashNormalAttackAbility = 0;       // a skill
    int DashSpeciallAttackAbility = 0;     // a skill
    bool CanDashByHold = false;
    int DashAbilityID = 0;         // an ability
    int DashCount = 0;             // dashes in a row
    float RotationSpeed = 0;       // degrees a second
    float BasicMovementSpeed = 0;  // metres a second
    float MovementAcceleration = 0;
    int Health = 0;
    std::string_view ShowVideo;
    std::string_view Backstory;
    BodyMaterial Material{};
    std::string_view ShowRes;  // the figure in the profile
    Tables::BodyType BodyType{};
    float BodyMass = 0;
    std::string_view TouchBoardTimeline;
    std::string_view JumpTimeline;
    std::string_view FallTimeline;
};

}  // namespace Tables
