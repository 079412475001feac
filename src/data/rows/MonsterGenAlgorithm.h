#pragma once

namespace Tables {

// How waves are made when a room has no fixed ones.
struct MonsterGenAlgorithm {
    int ID = 0;
    float BaseDifficultyScore = 0;       // of all waves together, in a chapter's first room
    float DifficultyScoreIncrement = 0;  // for every room after it
    int MinMonsterWaveNum = 0;
    int MaxMonsterWaveNum = 0;
    int MaxEliteTypeNum = 0;
    float EliteCoefficient = 0;
    int MinCommonMonsterTypeNum = 0;
    int MaxCommonMonsterTypeNum = 0;
    float FluctuateCoefficient = 0;
    float ActiveEnemyBase = 0;  // how many fight at once
    float ActiveEnemyIncrement = 0;
    int MaxActiveEnemy = 0;
    int ChallengeTimeLength = 0;  // seconds
    float ChallengeDifficultyCoefficient = 0;
    int MinChallengeDifficulty = 0;
};

}  // namespace Tables
