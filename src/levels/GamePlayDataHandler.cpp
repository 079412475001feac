/*
 * Keeps each hero's counts of deaths and relives in the current user's archive. Both event methods
 * get the record through GetGamePlayArchiveByRole, change it in place and drop the event when
 * there is no record.
 */
#include "levels/GamePlayDataHandler.h"

#include <algorithm>

#include "core/helpers/DateTimeUtility.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/PlayedHero.h"
#include "engine/base/PerWorld.h"
#include "levels/GameLevelSystem.h"

namespace Ashvane {

Arhive::GamePlayData* GamePlayDataHandler::GetGamePlayArchiveByRole(int roleId) const {
    if (roleId == -1) roleId = Engine::PerWorld<PlayedHero>().RoleID();
    if (roleId == PlayedHero::Nobody || !SystemController::ArchiveSystem->StartFinished()) return nullptr;
    auto& records = SystemController::ArchiveSystem->GetNowUserArchive().RolesGameplayData;
    const auto found = std::ranges::find(records, roleId, &Arhive::GamePlayData::RoleId);
    // The pointer leads into the archive's own list. Use it at once: a later append may move the
    // records.
    return found != records.end() ? &*found : &records.emplace_back(Arhive::GamePlayData{.RoleId = roleId});
}

void GamePlayDataHandler::OnPlayerDeath(int lethalMonsterID, int roleId) const {
    Arhive::GamePlayData* const record = GetGamePlayArchiveByRole(roleId);
    if (record == nullptr) return;
    record->DeathTimes++;
    record->ContinuousDeathTimes++;
    record->SourceOfLethalDamage = lethalMonsterID;
    // A death outside a room still counts, but leaves the previous LevelIDWhenDeath as it was.
    const GameLevelRoom* const room = SystemController::GameLevelSystem->CurrentRoom.Get();
    if (room != nullptr && room->LevelData != nullptr) record->LevelIDWhenDeath = room->LevelData->ID;
}

void GamePlayDataHandler::OnRelive(int roleId) const {
    Arhive::GamePlayData* const record = GetGamePlayArchiveByRole(roleId);
    if (record == nullptr) return;
    constexpr std::int64_t Day = 24 * 60 * 60;  // seconds
    const std::int64_t now = DateTimeUtility::GetTimeStamp();
    // Measured from the last relive, not by the calendar: relives 23 hours apart keep adding up,
    // while a gap of 86400 seconds starts again at 1. Must come before LastTimeReliveTs is
    // overwritten.
    if (now - record->LastTimeReliveTs >= Day) record->ToadyReliveTimes = 0;
    record->TotalReliveTimes++;
    record->ToadyReliveTimes++;
    record->LastTimeReliveTs = now;
}

}  // namespace Ashvane
