/*
 * Fills a room with monsters, wave after wave, and ends the fight when the last one is gone. The
 * waves come either from a template or from a difficulty budget shared out among randomly drawn
 * kinds. Monsters that appear with pauses go into `m_MonsterQueue`, which the routine
 * `HandleMonsterGen` empties one at a time; kills add replacements to the same queue.
 * `m_MonsterGenData` holds the plan and the current wave, so it must be filled before
 * `StartGenerateMonster`. The start, each kill and the idle routine share the checks that begin
 * the next wave or complete the room.
 */
#include <algorithm>
#include <cmath>

#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "battle/GameEvents.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "battle/RoomMonsterGenPointsHandler.h"
#include "core/assets/AddressableUtility.h"
#include "core/assets/CurveScriptObject.h"
#include "core/events/EventDispatcher.h"
#include "core/helpers/CfgTableDataChecker.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "engine/base/Random.h"
#include "engine/scene/StartRoutine.h"
#include "kit/bridge/BISystem.h"
#include "levels/FinalKill.h"
#include "levels/GameLevelRoom.h"
#include "levels/GameLevelSystem.h"
#include "levels/MonsterGenPoint.h"
#include "levels/run/GameDataHandleSystem.h"

// The part of `GameLevelRoom` that creates the waves of monsters.
namespace Ashvane {

namespace {

using Tables::MonsterGenType;

MonsterGenDataHandler& MonsterGenRules() { return SystemController::GameDataHandleSystem->MonsterGen; }

// Whether the hero is dead and has no lives left.
bool IsHeroLost() {
    // A missing hero doesn't count as lost, so the waves go on without one.
    const PlayerActor* const hero = Hero();
    return hero != nullptr && hero->IsDead() && hero->Attribute().GetValue(AttributeType::LeftReliveCount) <= 0;
}

bool IsAnyMonsterExpected() { return SystemController::MonsterSpawnSystem->ExpectMonsterCount() > 0; }

// Monsters whose files can't be read never come, so nobody kills them.
void CountMissingAsKilled(MonsterGenWave& wave, std::deque<MonsterGen>& queue) {
    // Each missing monster makes way for one that still waits in the wave, as a real kill does.
    // With 3 active and 2 waiting, the loop can queue both and finds nothing on its third pass. It
    // ends only because `OnMonsterKilled` lowers `ActiveEnemyNum`.
    for (; wave.ActiveEnemyNum > 0; wave.OnMonsterKilled()) {
        if (const std::optional<MonsterGen> next = wave.MonsterDeque(0)) queue.push_back(*next);
    }
}

}  // namespace

void GameLevelRoom::LoadMonsterGenType() {
    constexpr int TemplateChance = 10;  // percent, for a room that has templates
    const bool hasTemplate = CfgTableDataChecker::IsIntListValid(LevelData->MonsterGenGroups);
    // A boss room uses a template even without a valid list of groups. Elsewhere the draw gives 0
    // to 99, so 0 to 9 choose the template, and a room without groups never draws.
    const bool isTemplate = LevelData->LevelType == Tables::LevelType::Boss ||
                            (hasTemplate && Engine::Random::Int(0, 100) < TemplateChance);
    m_MonsterGenData.GenType = isTemplate ? MonsterGenType::Template : MonsterGenType::Algorithm;
}

void GameLevelRoom::SetTemplateData() {
    const int id = MonsterGenRules().GetMonsterGenTemplate(LevelData->ID);
    m_MonsterGenData.TemplateData = Table().MonsterGroupByID.Find(id);
}

void GameLevelRoom::SetAlgorithmData() {
    const Tables::MonsterGenAlgorithm* const rules = MonsterGenRules().GetMonsterGenAlgorithm(LevelData);
    if (rules == nullptr) return;
    const auto& level = SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    const int passed = level ? level->ChapterPassedRooms : 0, index = SystemController::GameLevelSystem->CurLevelIndex;
    // With a base of 100, an increment of 20 and 3 rooms passed in the chapter, the room's budget
    // is 160.
    m_MonsterGenData.TotalDifficultyScore =
        rules->BaseDifficultyScore + rules->DifficultyScoreIncrement * float(passed);
    m_MonsterGenData.WaveCount = Engine::Random::Int(rules->MinMonsterWaveNum, rules->MaxMonsterWaveNum + 1);
    // The cast drops the fraction: a base of 4, an increment of 0.5 and index 3 give 5.5, so 5
    // monsters, unless the maximum is lower.
    m_MonsterGenData.MaxAliveEnemyNum = int(
        std::min(rules->ActiveEnemyBase + rules->ActiveEnemyIncrement * float(index), float(rules->MaxActiveEnemy)));
    LoadAlgorithmMonsterPool();
}

// Needs the rules to exist, which `SetAlgorithmData` checks before the call. The elites are drawn
// first because their pool is passed to the draw of the common kinds.
void GameLevelRoom::LoadAlgorithmMonsterPool() {
    const Tables::MonsterGenAlgorithm& rules = *MonsterGenRules().GetMonsterGenAlgorithm(LevelData);
    const int elites = Engine::Random::Int(1, rules.MaxEliteTypeNum + 1);
    m_MonsterGenData.ElitePool = MonsterGenRules().GetMonstersRandomly(elites, {});
    const int commons = Engine::Random::Int(rules.MinCommonMonsterTypeNum, rules.MaxCommonMonsterTypeNum + 1);
    m_MonsterGenData.CommonPool = MonsterGenRules().GetMonstersRandomly(commons, m_MonsterGenData.ElitePool);
}

void GameLevelRoom::StartGenerateMonster(bool haveInterval) {
    m_IsMonsterGenStarted = true;
    GenerateWave(haveInterval);
    Engine::StartRoutine(*this, HandleMonsterGen());
    EventDispatcher<GameEvent::EncounterBattleBegin>::Invoke({});
    GoOnWhenWaveIsOver();  // the first wave may be empty
    CompleteWhenCleared();
}

// Starts with an empty wave but carries the number on; the first wave has number 1. The loop in
// `GoOnWhenWaveIsOver` relies on the number rising with each call, even when no monster is
// produced.
void GameLevelRoom::GenerateWave(bool haveInterval) {
    const int index = m_MonsterGenData.Wave.Index + 1;
    m_MonsterGenData.Wave = {};
    m_MonsterGenData.Wave.Index = index;
    RoomMonsterGenPointsHandler::ClearMonsterGenPointCd();
    const bool isTemplate = m_MonsterGenData.GenType == MonsterGenType::Template;
    isTemplate ? GenerateMonsterByTemplate(haveInterval) : GenerateMonsterByAlgorithm(haveInterval);
    RoomMonsterGenPointsHandler::ClearMonsterGenPointCd();
}

void GameLevelRoom::Produce(int monsterID, bool isElite, bool haveInterval) {
    if (Table().MonsterByID.Find(monsterID) == nullptr) return;  // it would wait for a place for ever
    // Queued monsters later count as replenishment, because `HandleMonsterGen` creates them.
    // Direct ones don't, though one that finds no place lands in the queue as well.
    if (haveInterval) {
        m_MonsterQueue.push_back({monsterID, isElite});
    } else {
        GenerateMonster(monsterID, isElite, false);
    }
}

void GameLevelRoom::GenerateMonsterByTemplate(bool haveInterval) {
    const auto groups =
        MonsterGenRules().GetWaveDataFromTemplate(m_MonsterGenData.TemplateData, m_MonsterGenData.Wave.Index);
    for (const MonsterGroupGen& group : groups) {
        for (int i = 0; i < group.Num; i++) Produce(group.MonsterID, group.IsElite, haveInterval);
    }
}

// Elites get likelier with each wave without them.
void GameLevelRoom::GenerateMonsterByAlgorithm(bool haveInterval) {
    const Tables::Table& table = Table();
    const auto* const ratio = table.MonsterWaveRatioByWaveCount.Find(m_MonsterGenData.WaveCount);
    const Tables::MonsterGenAlgorithm* const rules = MonsterGenRules().GetMonsterGenAlgorithm(LevelData);
    MonsterGenWave& wave = m_MonsterGenData.Wave;
    // Returning here leaves the wave empty, and `GoOnWhenWaveIsOver` then treats it as over. The
    // index check keeps the access below inside the list, where wave 1 has position 0.
    if (ratio == nullptr || rules == nullptr || wave.Index > int(ratio->RatioDistribution.size())) return;
    // A score of 200 with the ratios 0.3 and 0.7 gives the second wave 140.
    wave.DifficultyRating =
        m_MonsterGenData.TotalDifficultyScore * ratio->RatioDistribution[std::size_t(wave.Index - 1)];

    const GameLevelSystem& levels = *SystemController::GameLevelSystem;
    const Tables::Chapter* const chapter = table.ChapterByID.Find(levels.CurChapterID);
    const bool mayHaveElites =
        chapter != nullptr &&
        std::ranges::find(chapter->UnEliteableSection, levels.CurLevelIndex) == chapter->UnEliteableSection.end();
    if (mayHaveElites) {
        // With a coefficient of 4, the odds are 1/4 at first, then 1/3, 1/2 and, after three waves
        // without elites, 1. Testing for more than 1 also avoids a division by zero.
        const float waves = rules->EliteCoefficient - float(m_MonsterGenData.NoEliteWaveNum);
        wave.EliteGenOdds = waves > 1 ? 1 / waves : 1;
    }
    wave.Elites = m_MonsterGenData.GetMonstersRandomly(wave.Index, true);
    const int commons = int(m_MonsterGenData.CommonPool.size());
    // For an empty pool, `Int(1, 1)` would have no number to choose from, because the upper bound
    // is exclusive.
    const bool takesAll = LevelData->LevelType == Tables::LevelType::Challenge || commons == 0;
    wave.Commons =
        m_MonsterGenData.GetMonstersRandomly(takesAll ? commons : Engine::Random::Int(1, commons + 1), false);
    // The first test matters when the odds are 0, since a draw of exactly 0 would pass the second.
    const bool hasElites = wave.EliteGenOdds > 0 && Engine::Random::Float(0, 1) <= wave.EliteGenOdds;
    GenerateAlgorithmWave(hasElites, haveInterval);
}

void GameLevelRoom::GenerateAlgorithmWave(bool hasElites, bool haveInterval) {
    const std::vector<const Tables::Monster*> elites =
        hasElites ? m_MonsterGenData.Wave.Elites : std::vector<const Tables::Monster*>();
    const std::vector<const Tables::Monster*> commons = m_MonsterGenData.Wave.Commons;
    const bool onlyOne = elites.size() + commons.size() == 1;
    m_MonsterGenData.NoEliteWaveNum = hasElites ? 0 : m_MonsterGenData.NoEliteWaveNum + 1;
    // Counts on from the elites to the common kinds, so the elites get the larger shares.
    int slice = 2;
    for (const Tables::Monster* const monster : elites) {
        GenerateAlgorithmWaveMonster(*monster, true, slice++, onlyOne, haveInterval);
    }
    for (const Tables::Monster* const monster : commons) {
        GenerateAlgorithmWaveMonster(*monster, false, slice++, onlyOne, haveInterval);
    }
}

// The first kind of monster gets about half of the wave's difficulty budget, the next one a third, and so on, but never
// more than is left.
void GameLevelRoom::GenerateAlgorithmWaveMonster(const Tables::Monster& monster, bool isElite, int slice, bool onlyOne,
                                                 bool haveInterval) {
    MonsterGenWave& wave = m_MonsterGenData.Wave;
    const float fluctuation = MonsterGenRules().RandomGaussian(
        MonsterGenRules().GetMonsterGenAlgorithm(LevelData)->FluctuateCoefficient, 0.1f);
    const float remaining = wave.DifficultyRating - wave.GetAccumulatedDifficulty();
    // With a rating of 120, slice 2 has a mean of 60. A fluctuation of 0.3 adds 6, and at a price
    // of 15 the share of 66 makes 4.4, rounded to 4 monsters.
    const float mean = wave.DifficultyRating / float(slice), share = mean + mean / 3 * fluctuation;
    float target = onlyOne ? remaining : std::min(remaining, share);
    // Rounding and the minimum of one monster can overspend the budget. A kind that comes after
    // that still sends at least one.
    if (target < 0) target = 1;
    const float price = isElite ? monster.EliteDifficultyRating : monster.DifficultyRating;
    const int count = price > 0 ? std::max(int(std::round(target / price)), 1) : 1;

    const int limit = std::min(m_MonsterGenData.MaxAliveEnemyNum, monster.MaxAlive);
    // Splits the kind into monsters that come now and those that wait for a kill. With a limit of
    // 6, 4 active and a count of 5, 2 come now and 3 wait. `count` is at least 1, so the bounds of
    // the clamp are in order.
    const int now = std::clamp(limit - wave.ActiveEnemyNum, 0, count);
    // Books the whole count, waiting monsters included, so that the next kind gets only what is
    // left.
    wave.AddAccumulatedDifficulty(isElite, monster.ID, count);
    if (haveInterval && wave.Index == 1) m_FirstWaveMonsterNum += now;
    for (int i = 0; i < now; i++) Produce(monster.ID, isElite, haveInterval);
    for (int i = now; i < count; i++) wave.AddMonsterToQueue(monster.ID, isElite);
}

bool GameLevelRoom::GenerateMonster(int monsterID, bool isElite, bool isReplenish) {
    const bool isFirstWave = m_MonsterGenData.Wave.Index == 1;
    MonsterGenPoint* const point =
        RoomMonsterGenPointsHandler::GetMonsterGenPoint(monsterID, isFirstWave && !isReplenish, isReplenish);
    // Without a point the monster goes to the back of the queue, so others get their turn before
    // it is tried again. It isn't counted as generated until it has a point.
    if (point == nullptr) {
        m_MonsterQueue.push_back({monsterID, isElite});
        return false;
    }
    point->Generate(isElite, monsterID, isReplenish || !isFirstWave);
    if (std::ranges::find(m_GeneratedMonster, monsterID) == m_GeneratedMonster.end())
        m_GeneratedMonster.push_back(monsterID);
    m_MonsterGenData.Wave.OnMonsterGenerated();
    m_GeneratedMonsterNum++;
    return true;
}

// Creates the queued monsters one after the other. The first wave of a challenge comes faster than the monsters that
// replace killed ones.
Engine::Routine GameLevelRoom::HandleMonsterGen() {
    const Tables::Global& global = Table().GetKeyValue_Global();
    while (true) {
        bool isGenerated = false;
        if (!m_MonsterQueue.empty()) {
            // Taken out before the attempt, because `GenerateMonster` puts a monster without a
            // place back at the end.
            const MonsterGen next = m_MonsterQueue.front();
            m_MonsterQueue.pop_front();
            isGenerated = GenerateMonster(next.MonsterID, next.IsElite, true);
        }
        if (isGenerated) {
            // If the first wave queued 6 monsters, the pauses after numbers 1 to 6 use the
            // challenge interval and those from number 7 on the regular one.
            const bool isRegular = m_GeneratedMonsterNum > m_FirstWaveMonsterNum;
            co_yield Engine::Wait::Seconds(isRegular ? global.RegularGenInterval : global.ChallengeGenInterval);
        } else {
            // With nothing queued and nobody expected, no further kill will move the wave on, so
            // the routine does it. Once the hero is lost, nothing advances any more.
            if (m_MonsterQueue.empty() && !IsAnyMonsterExpected() && !IsHeroLost()) {
                CountMissingAsKilled(m_MonsterGenData.Wave, m_MonsterQueue);
                GoOnWhenWaveIsOver();
                CompleteWhenCleared();
            }
            co_yield Engine::Wait::EndOfFrame();
        }
    }
}

void GameLevelRoom::OnMonsterKilled(const GameEvent::MonsterDeadBegin& e) {
    if (IsCompleted || IsHeroLost() || e.Monster == nullptr) return;
    // Summoned monsters aren't part of the wave: their death brings no replacement, yet it may be
    // the last one the room waits for.
    if (e.Monster->MonsterConfig().Category != Tables::MonsterCategory::Summoned) {
        MonsterGenWave& wave = m_MonsterGenData.Wave;
        wave.OnMonsterKilled();
        if (const std::optional<MonsterGen> next = wave.MonsterDeque(e.Monster->MonsterConfig().ID)) {
            m_MonsterQueue.push_back(*next);
        } else {
            GoOnWhenWaveIsOver();
        }
    }
    CompleteWhenCleared();
}

// Loops because the next wave may turn out empty too. A wave with monsters stops the loop at once,
// since they go into the queue. `GenerateWave` assigns to the same object, so the reference `wave`
// stays valid.
void GameLevelRoom::GoOnWhenWaveIsOver() {
    MonsterGenWave& wave = m_MonsterGenData.Wave;
    const auto isOver = [&] {
        return wave.ActiveEnemyNum <= 0 && m_MonsterQueue.empty() && !wave.AnyUnGenerateMonster();
    };
    while (isOver() && wave.Index < m_MonsterGenData.WaveCount) GenerateWave(true);
    if (isOver()) m_IsMonsterCleared = true;
}

// Ends the fight once no monster is left, including summoned ones.
void GameLevelRoom::CompleteWhenCleared() {
    // Kills and the idle routine can both get here, even while the curve is still loading.
    // `m_IsEnding` makes sure that the data is sent and the load begun only once.
    if (!m_IsMonsterCleared || m_IsEnding || IsAnyMonsterExpected()) return;
    m_IsEnding = true;
    SendDataWhenRoomSuccess();
    if (LevelData->LevelType == Tables::LevelType::Boss) {
        SystemController::GameLevelSystem->BeginPassage();
        SystemController::BISystem->SendGameEvent(GameEventType::FirstMissionComplete);
        SendDataWhenComplete();
    }
    // The room is completed even when no curve arrives; only the final kill is left out.
    AddressableUtility::LoadObject<CurveScriptObject>("FinalKillCurve",
                                                      Engine::BindClosure(*this, [this](CurveScriptObject* curves) {
                                                          OnLevelCompleted();
                                                          if (curves != nullptr)
                                                              Task::Create(FinalKill(Engine::Held(curves)));
                                                      }));
}

}  // namespace Ashvane
