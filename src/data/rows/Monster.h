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
    int Res = 0;                 // id of the monster's RoleResource row
    float DifficultyRating = 0;  // the part of a wave's difficulty budget that the monster uses up
    float EliteDifficultyRating = 0;
    int MaxAlive = 0;      // largest number of these monsters alive at once
    int NormalAttack = 0;  // unused
    int NormalHP = 0;
    int EliteAttack = 0;  // unused
    int EliteHP = 0;      // unused
    int EliteShield = 0;
    float Speed = 0;         // metres per second
    int AIParam = 0;         // id of the monster's MonsterAI row
    std::string_view Logic;  // address of the behaviour tree
    std::vector<int> Skills;
    BodyType Body{};
    float BodyMass = 0;
    BodyMaterial Material{};
    bool CanBeRetreated = false;  // can be knocked back
    bool CanBeInterrupt = false;  // a hit interrupts its current action
    bool CanFly = false;
};

}  // namespace Tables
