/*
 * Decides whether one row of the condition table holds at this moment. `IsConditionSatisfy`
 * answers the conditions about the role, the current level, a flagstone or a monster itself and
 * passes the rest to `HoldsForRecord`, which compares the hero's saved counters. Nothing is kept
 * between calls, so the answer follows the current hero, room and save. A missing room or record
 * makes the conditions that need it fail.
 */
#include "levels/run/DramaConditionChecker.h"

#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "data/PlayedHero.h"
#include "engine/base/PerWorld.h"
#include "levels/GameLevelSystem.h"
#include "levels/run/GameDataHandleSystem.h"

namespace Ashvane {

namespace {

using Tables::DramaConditionType;

const Tables::LevelRoom* CurrentLevel() {
    const GameLevelRoom* const room = CurrentRoom();
    return room != nullptr ? room->LevelData : nullptr;
}

// Checks the conditions about the hero's record.
bool HoldsForRecord(const Tables::DramaCondition& condition, const Arhive::GamePlayData& record) {
    switch (condition.Type) {
        case DramaConditionType::DeathTime:
            return record.DeathTimes >= condition.Time;
        case DramaConditionType::ContinuousDeathTime:
            return record.ContinuousDeathTimes >= condition.Time;
        case DramaConditionType::SourceOfLethalDamage:
            return record.SourceOfLethalDamage == condition.MonsterId;
        case DramaConditionType::LevelProgressLastDeath:
            return record.LevelIDWhenDeath == condition.LevelId;
        // From here on the count must exceed `Time`, while the deaths above only have to reach it:
        // with `Time` 2, two deaths are enough but three rebirths are needed.
        case DramaConditionType::TotalRebirthTime:
            return record.TotalRebirthTimes > condition.Time;
        case DramaConditionType::TodayRebirthTime:
            return record.ToadyRebirthTimes > condition.Time;
        case DramaConditionType::SpringRecoverTime:
            return record.SpringRecoverTimes > condition.Time;
        case DramaConditionType::TotalReliveTime:
            return record.TotalReliveTimes > condition.Time;
        case DramaConditionType::TodayReliveTime:
            return record.ToadyReliveTimes > condition.Time;
        default:
            return false;
    }
}

}  // namespace

bool DramaConditionChecker::IsConditionSatisfy(int conditionId, int subjectId, int flagstoneId) {
    const Tables::DramaCondition& condition = Table().DramaConditionByID.At(conditionId);
    const GamePlayDataHandler& played = SystemController::GameDataHandleSystem->GamePlay;
    const int role = Engine::PerWorld<PlayedHero>().RoleID();
    // The order matters: a condition without a type holds whatever its role, and `Role` takes
    // `RoleId` as the value to compare, so both come before `RoleId` serves as a filter.
    if (condition.Type == DramaConditionType::None) return true;
    if (condition.Type == DramaConditionType::Role) {
        return role != PlayedHero::Nobody && (subjectId == -1 ? role : subjectId) == condition.RoleId;
    }
    // For the remaining types -1 admits any hero, and another id limits the condition to that
    // hero.
    if (condition.RoleId != -1 && condition.RoleId != role) return false;

    const Tables::LevelRoom* const level = CurrentLevel();
    switch (condition.Type) {
        // The hero must be in such a level now; a high enough count from earlier visits does not
        // fulfil the condition elsewhere.
        case DramaConditionType::TargetTypeLevelEnterTime:
            return level != nullptr && level->LevelType == condition.LevelType &&
                   played.GetTargetTypeLevelAccessTime(condition.LevelType) >= condition.Time;
        case DramaConditionType::TargetIdLevelEnterTime:
            return level != nullptr && level->ID == condition.LevelId &&
                   played.GetTargetIdLevelAccessTime(condition.LevelId) >= condition.Time;
        case DramaConditionType::AcquireFlagstoneTime:
            return flagstoneId == condition.FlagstoneId &&
                   played.GetFlagstoneAcquireTime(flagstoneId) >= condition.Time;
        case DramaConditionType::Monster:
            return subjectId == condition.MonsterId;
        default: {
            const Arhive::GamePlayData* const record = played.GetGamePlayArchiveByRole();
            return record != nullptr && HoldsForRecord(condition, *record);
        }
    }
}

}  // namespace Ashvane
