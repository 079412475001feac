#pragma once

namespace Tables {

// Ranges in metres and times in seconds that behaviour trees read.
struct MonsterAI {
    int ID = 0;
    float PursueRange = 0;
    float HangoutRange = 0;
    float HangoutIdleTime = 0;
    float FoundEnemyStopTime = 0;
    float PartnerNotifyRange = 0;
    float ForceAttackTime = 0;  // unused
    float AttackRange = 0;
    float RetreatDistance = 0;     // after a blow that hit
    float RetreatMaxDistance = 0;  // after one that missed
    float RetreatMaxTime = 0;
    float FindObstacleMaxRange = 0;
    float FindObstacleMaxTime = 0;
    float HitStopTime = 0;      // unused
    float MissingStopTime = 0;  // unused
};

}  // namespace Tables
