#pragma once

#include <string_view>
#include <vector>

#include "data/rows/Enumerations.h"

namespace Tables {

// One kind of monster.
struct Monster {
    int ID = 0;
    std::string_view Name;
    int ThemeID = 0;
    MonsterCategory Category{};
    MonsterType Type{};
    MonsterActType ActType{};
    int Res = 0;                 // its RoleResource
    float DifficultyRating = 0;  // what it takes from a wave's budget
    float EliteDifficultyRating = 0;
    int MaxAlive = 0;      // at once
    int NormalAttack = 0;  // unused
    int NormalHP = 0;
    int EliteAttack = 0;  // unused
    int EliteHP = 0;      // unused
    int EliteShield = 0;
    float Speed = 0;         // metres a second
    int AIParam = 0;         // its MonsterAI
    std::string_view Logic;  // address of its behaviour tree
    std::vector<int> Skills;
    BodyType Body{};
    float BodyMass = 0;
    BodyMaterial Material{};
    bool CanBeRetreated = false;  // can be knocked back
    bool CanBeInterrupt = false;  // stops what it does when it's hit
    bool CanFly = false;
};

}  // namespace Tables
