/*
 * Chooses the music of a run and changes it as rooms load and fights begin and end.
 * `m_BattleMusic` points to the set in use, which lasts from the quiet before a fight to the
 * fade-out after it. `Enter` picks the first set before it adds the listeners, because their
 * handlers rely on that pointer. The end of a fight picks the set for the next one.
 */
#include "battle/music/MusicMode_Battle.h"

#include "core/systems/SystemController.h"
#include "engine/base/Random.h"
#include "levels/GameLevelProcessHandler.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/GameLevelEntrance.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

namespace {

bool IsOfBoss(const Tables::LevelRoom* room) { return room != nullptr && room->LevelType == Tables::LevelType::Boss; }

// Only the first exit is looked at. A room without exits, or whose first entrance is missing,
// doesn't lead to the boss.
bool IsBossNext(const GameLevelRoom& room) {
    const auto& exits = room.FollowUpLevelEntrances;
    return !exits.empty() && exits.front() && IsOfBoss(exits.front()->ConnectRoom());
}

// True for a room whose fight is over and for a type that has no monsters.
bool HasNoFightAhead(const GameLevelRoom& room) {
    return room.IsCompleted || !GameLevelProcessHandler::IsRoomCanGenerateMonster(room.LevelData->LevelType);
}

}  // namespace

void MusicMode_Battle::Enter() {
    m_BattleMusic = &AnyCommonMusic();
    SystemController::AudioSystem->PlayMusic(m_BattleMusic->FadeIn, m_BattleMusic->BeforeBattle,
                                             AudioSystem::MaxVolume);
    EventDispatcher<GameEvent::LevelLoadCompleted>::AddListener(
        m_Listeners.Bind<&MusicMode_Battle::OnLevelLoadCompleted>(*this));
    EventDispatcher<GameEvent::EncounterBattleBegin>::AddListener(
        m_Listeners.Bind<&MusicMode_Battle::OnEncounterBattleBegin>(*this));
    EventDispatcher<GameEvent::EncounterBattleEnd>::AddListener(
        m_Listeners.Bind<&MusicMode_Battle::OnEncounterBattleEnd>(*this));
}

// In a room without a fight, such as a spring, the boss's music begins at the entrance.
void MusicMode_Battle::OnLevelLoadCompleted(const GameEvent::LevelLoadCompleted&) {
    const GameLevelRoom* const room = CurrentRoom();
    const BattleMusic& ofBoss = m_MusicConfiguration.BossBattleMusic;
    // Comparing the addresses shows whether the boss's music was already chosen, so it doesn't
    // start over. If a fight is still ahead, the choice is left to `OnEncounterBattleEnd`.
    if (room == nullptr || m_BattleMusic == &ofBoss || !IsBossNext(*room) || !HasNoFightAhead(*room)) return;
    m_BattleMusic = &ofBoss;
    SystemController::AudioSystem->PlayMusic(ofBoss.FadeIn, ofBoss.BeforeBattle, AudioSystem::MaxVolume);
}

void MusicMode_Battle::OnEncounterBattleBegin(const GameEvent::EncounterBattleBegin&) {
    const GameLevelRoom* const room = CurrentRoom();
    // A run that is resumed in the boss's room hasn't chosen the boss's music before.
    if (room != nullptr && IsOfBoss(room->LevelData)) m_BattleMusic = &m_MusicConfiguration.BossBattleMusic;
    SystemController::AudioSystem->PlayMusic(m_BattleMusic->TriggerBattle, m_BattleMusic->DuringBattle,
                                             AudioSystem::MaxVolume);
}

void MusicMode_Battle::OnEncounterBattleEnd(const GameEvent::EncounterBattleEnd&) {
    // Kept because the next line moves the pointer. If set A ends and B is chosen, A's `FadeOut`
    // leads into B's `FadeIn` and `BeforeBattle`, and the next common fight uses B.
    const BattleMusic& ended = *m_BattleMusic;
    m_BattleMusic = &GetNextBattleMusic();
    SystemController::AudioSystem->PlayMusic(ended.FadeOut, m_BattleMusic->FadeIn, m_BattleMusic->BeforeBattle,
                                             AudioSystem::MaxVolume);
}

// The boss's music begins after the fight in the room before the boss's, and stays after the boss's fight.
const BattleMusic& MusicMode_Battle::GetNextBattleMusic() const {
    const GameLevelRoom* const room = CurrentRoom();
    if (room == nullptr) return AnyCommonMusic();
    // Returns the set in use, which the start of the boss's fight has made the boss's.
    if (IsOfBoss(room->LevelData)) return *m_BattleMusic;
    return IsBossNext(*room) ? m_MusicConfiguration.BossBattleMusic : AnyCommonMusic();
}

// Draws any of the common sets, with an index of 0 to 2 if there are three. The same one can come
// twice in a row.
const BattleMusic& MusicMode_Battle::AnyCommonMusic() const {
    const std::vector<BattleMusic>& all = m_MusicConfiguration.CommonBattleMusic;
    // Static, because the caller keeps a pointer to the result after this method returns. Its
    // addresses are all left at their defaults.
    static const BattleMusic silence;
    if (all.empty()) return silence;
    return all[std::size_t(Engine::Random::Int(0, int(all.size())))];
}

}  // namespace Ashvane
