/*
 * Turns game events into counters and lists in the current user's save, and answers queries from
 * them. The handler has no data of its own, which is why even the methods that count are const.
 * Each method first fetches the hero's record through `GetGamePlayArchiveByRole`; without one,
 * events are dropped and queries give 0 or null. Events add missing entries with `FindOrAdd`,
 * while queries search without adding any to the lists. The drama classes rely on these counts and
 * on the list of played sentences.
 */
#include "levels/run/GamePlayDataHandler.h"

#include <algorithm>

#include "core/helpers/DateTimeUtility.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "data/PlayedHero.h"
#include "engine/base/PerWorld.h"
#include "levels/GameLevelSystem.h"
#include "levels/run/FindOrAdd.h"

namespace Ashvane {

namespace {

// Unlike `FindOrAdd` it leaves the list unchanged when the key is missing. The pointer leads into
// the list and is valid only until the list grows or shrinks.
template <class T> const T* FindEntry(const std::vector<T>& list, int T::* key, int value) {
    const auto found = std::ranges::find(list, value, key);
    return found != list.end() ? &*found : nullptr;
}

// Counts an event. The day's count restarts when the last event was at least 24 hours ago.
void CountOneMore(int& total, int& today, std::int64_t& last) {
    constexpr std::int64_t Day = 24 * 60 * 60;
    const std::int64_t now = DateTimeUtility::GetTimeStamp();
    // The window runs from the last event, not from midnight: after 86399 seconds the division
    // gives 0 and the count goes on, after 86400 it gives 1 and the count restarts. Events 20
    // hours apart therefore keep adding up. A `last` of 0 means that there was no event yet.
    if (last > 0 && (now - last) / Day >= 1) today = 0;
    total++;
    today++;
    last = now;
}

}  // namespace

// The record is an element of a vector in the save. Fetch it again for each use instead of keeping
// the pointer, because adding another hero's record can move it.
Arhive::GamePlayData* GamePlayDataHandler::GetGamePlayArchiveByRole(int roleId) const {
    if (roleId == -1) roleId = Engine::PerWorld<PlayedHero>().RoleID();
    if (roleId == PlayedHero::Nobody || !SystemController::ArchiveSystem->StartFinished()) return nullptr;
    return &FindOrAdd(SystemController::ArchiveSystem->GetNowUserArchive().RolesGameplayData,
                      &Arhive::GamePlayData::RoleId, roleId);
}

void GamePlayDataHandler::OnLevelAccess(int levelId, int roleId) const {
    if (auto* const record = GetGamePlayArchiveByRole(roleId)) {
        FindOrAdd(record->LevelAccessDatas, &Arhive::LevelAccessData::LevelId, levelId).AccessTime++;
    }
}

void GamePlayDataHandler::OnPlayerDeath(int lethalMonsterID, int roleId) const {
    Arhive::GamePlayData* const record = GetGamePlayArchiveByRole(roleId);
    if (record == nullptr) return;
    record->DeathTimes++;
    // This streak grows with each death until `OnAllLevelPassed` sets it back to 0; `DeathTimes`
    // is not set back there.
    record->ContinuousDeathTimes++;
    record->SourceOfLethalDamage = lethalMonsterID;
    const GameLevelRoom* const room = CurrentRoom();
    // When the hero dies outside a level, the level of the earlier death stays recorded.
    if (room != nullptr && room->LevelData != nullptr) record->LevelIDWhenDeath = room->LevelData->ID;
}

void GamePlayDataHandler::OnAllLevelPassed(int roleId) const {
    if (auto* const record = GetGamePlayArchiveByRole(roleId)) record->ContinuousDeathTimes = 0;
}

void GamePlayDataHandler::OnRebirth(int roleId) const {
    if (auto* const record = GetGamePlayArchiveByRole(roleId)) {
        CountOneMore(record->TotalRebirthTimes, record->ToadyRebirthTimes, record->LastTimeRebirthTs);
    }
}

void GamePlayDataHandler::OnRelive(int roleId) const {
    if (auto* const record = GetGamePlayArchiveByRole(roleId)) {
        CountOneMore(record->TotalReliveTimes, record->ToadyReliveTimes, record->LastTimeReliveTs);
    }
}

void GamePlayDataHandler::OnRecoverBySpring(int roleId) const {
    if (auto* const record = GetGamePlayArchiveByRole(roleId)) record->SpringRecoverTimes++;
}

void GamePlayDataHandler::OnFlagstoneAcquire(int flagstoneId, int roleId) const {
    if (auto* const record = GetGamePlayArchiveByRole(roleId)) {
        FindOrAdd(record->FlagstoneAcquireDatas, &Arhive::FlagstoneAcquireData::FlagstoneId, flagstoneId)
            .AcquiredTimes++;
    }
}

void GamePlayDataHandler::OnDramaSentencePlayOver(int dramaId, int sentenceId, int roleId) const {
    Arhive::GamePlayData* const record = GetGamePlayArchiveByRole(roleId);
    if (record == nullptr) return;
    auto& played = FindOrAdd(record->TriggeredDramas, &Arhive::DramaData::DramaId, dramaId).TriggeredSentences;
    // Each id may be stored only once, because `DramaDataHandler` compares the length of this list
    // with the drama's sentence list. A repeated id would make a drama look finished too early.
    if (std::ranges::find(played, sentenceId) == played.end()) played.push_back(sentenceId);
}

int GamePlayDataHandler::GetTargetIdLevelAccessTime(int levelId, int roleId) const {
    const Arhive::GamePlayData* const record = GetGamePlayArchiveByRole(roleId);
    if (record == nullptr) return 0;
    const auto* const entry = FindEntry(record->LevelAccessDatas, &Arhive::LevelAccessData::LevelId, levelId);
    return entry != nullptr ? entry->AccessTime : 0;
}

int GamePlayDataHandler::GetTargetTypeLevelAccessTime(Tables::LevelType levelType, int roleId) const {
    const Arhive::GamePlayData* const record = GetGamePlayArchiveByRole(roleId);
    if (record == nullptr) return 0;
    int sum = 0;
    for (const Arhive::LevelAccessData& entry : record->LevelAccessDatas) {
        // The save holds counts by level id only, so the type comes from the current table, and
        // levels that are no longer in it are skipped. Two levels of the type with 2 and 3 visits
        // give 5.
        const auto* const room = Table().LevelRoomByID.Find(entry.LevelId);
        if (room != nullptr && room->LevelType == levelType) sum += entry.AccessTime;
    }
    return sum;
}

int GamePlayDataHandler::GetFlagstoneAcquireTime(int flagstoneId, int roleId) const {
    const Arhive::GamePlayData* const record = GetGamePlayArchiveByRole(roleId);
    if (record == nullptr) return 0;
    const auto* const entry =
        FindEntry(record->FlagstoneAcquireDatas, &Arhive::FlagstoneAcquireData::FlagstoneId, flagstoneId);
    return entry != nullptr ? entry->AcquiredTimes : 0;
}

const Arhive::DramaData* GamePlayDataHandler::GetDramaArchiveById(int dramaId, int roleId) const {
    const Arhive::GamePlayData* const record = GetGamePlayArchiveByRole(roleId);
    return record != nullptr ? FindEntry(record->TriggeredDramas, &Arhive::DramaData::DramaId, dramaId) : nullptr;
}

}  // namespace Ashvane
