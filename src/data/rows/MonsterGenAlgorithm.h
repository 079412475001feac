#pragma once

namespace Tables {

// How waves are generated for rooms without fixed ones.
struct MonsterGenAlgorithm {
    int ID = 0;
    float BaseDifficultyScore = 0;       // sum of all waves, in the first room of a chapter
    float DifficultyScoreIncrement = 0;  // added for each further room
    int MinMonsterWaveNum = 0;
    int MaxMonsterWaveNum = 0;
    int MaxEliteTypeNum = 0;
    float EliteCoefficient = 0;
    int MinCommonMonsterTypeNum = 0;
    int MaxCommonMonsterTypeNum = 0;
    float FluctuateCoefficient = 0;
    float ActiveEnemyBase = 0;  // number of monsters that fight at the same time
    float ActiveEnemyIncrement = 0;
    int MaxActiveEnemy = 0;
    int ChallengeTimeLength = 0;  // seconds
    float ChallengeDifficultyCoefficient = 0;
    int MinChallengeDifficulty = 0;
};

}  // namespace Tables
