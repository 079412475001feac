#pragma once

namespace Tables {

// Values that behaviour trees read: ranges in metres, times in seconds.
struct MonsterAI {
    int ID = 0;
    float PursueRange = 0;
    float HangoutRange = 0;
    float HangoutIdleTime = 0;
    float FoundEnemyStopTime = 0;
    float PartnerNotifyRange = 0;
    float ForceAttackTime = 0;  // unused
    float AttackRange = 0;
    float RetreatDistance = 0;     // metres to step back after an attack that hit
    float RetreatMaxDistance = 0;  // metres to step back after an attack that missed
    float RetreatMaxTime = 0;
    float FindObstacleMaxRange = 0;
    float FindObstacleMaxTime = 0;
    float HitStopTime = 0;      // unused
    float MissingStopTime = 0;  // unused
};

}  // namespace Tables
