#pragma once

#include <vector>

namespace Tables {

// Up to six fixed waves. The three lists of a wave are parallel: entry i of each describes the same monsters.
struct MonsterGroup {
    int ID = 0;
    std::vector<int> FirstWaveMonsters;
    std::vector<int> FirstWaveMonsterNum;
    std::vector<int> FirstWaveEliteStatus;  // 1: elites, 0: common monsters
    std::vector<int> SecondWaveMonsters;
    std::vector<int> SecondWaveMonsterNum;
    std::vector<int> SecondWaveEliteStatus;
    std::vector<int> ThirdWaveMonsters;
    std::vector<int> ThirdWaveMonsterNum;
    std::vector<int> ThirdWaveEliteStatus;
    std::vector<int> FourthWaveMonsters;
    std::vector<int> FourthWaveMonsterNum;
    std::vector<int> FourthWaveEliteStatus;
    std::vector<int> FifthWaveMonsters;
    std::vector<int> FifthWaveMonsterNum;
    std::vector<int> FifthWaveEliteStatus;
    std::vector<int> SixthWaveMonsters;
    std::vector<int> SixthWaveMonsterNum;
    std::vector<int> SixthWaveEliteStatus;
};

}  // namespace Tables
