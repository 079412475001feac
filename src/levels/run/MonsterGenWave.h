#pragma once

#include <deque>
#include <map>
#include <optional>
#include <vector>

#include "data/rows/Monster.h"
#include "data/rows/MonsterGroup.h"

namespace Ashvane {

struct MonsterGen {  // a monster that will be created
    int MonsterID = 0;
    bool IsElite = false;
};
struct MonsterGroupGen {  // several monsters of one kind
    int MonsterID = 0;
    bool IsElite = false;
    int Num = 0;
};

// The state of the current wave.
class MonsterGenWave {
public:
    int Index = 0;               // from 1; 0 before the first
    float DifficultyRating = 0;  // the wave's difficulty budget
    float EliteGenOdds = 0;      // 0 to 1
    std::vector<const Tables::Monster*> Elites, Commons;
    int ActiveEnemyNum = 0;  // alive now

    void OnMonsterGenerated() { ActiveEnemyNum++; }
    void OnMonsterKilled() { ActiveEnemyNum--; }

    void AddAccumulatedDifficulty(bool isElite, int monsterID, int num);
    // The part of the budget that has been spent.
    float GetAccumulatedDifficulty() const { return m_AccumulatedDifficulty; }

    // Queues a monster until another one has died. `MonsterDeque` takes one of the same kind first.
    void AddMonsterToQueue(int monsterID, bool isElite) {
        m_UnGeneratedMonsterPool[monsterID].push_back({monsterID, isElite});
    }
    std::optional<MonsterGen> MonsterDeque(int monsterID);
    bool AnyUnGenerateMonster() const;

private:
    std::map<int, std::deque<MonsterGen>> m_UnGeneratedMonsterPool;
    float m_AccumulatedDifficulty = 0;
};

// The data for a room's waves.
struct MonsterGenData {
    Tables::MonsterGenType GenType = Tables::MonsterGenType::None;
    const Tables::MonsterGroup* TemplateData = nullptr;
    float TotalDifficultyScore = 0;  // the difficulty budget of all waves
    int WaveCount = 0;               // number of waves that the algorithm makes
    std::vector<int> ElitePool, CommonPool;
    int NoEliteWaveNum = 0;  // waves in a row without elites
    MonsterGenWave Wave;
    int MaxAliveEnemyNum = 0;

    std::vector<const Tables::Monster*> GetMonstersRandomly(int num, bool isElite) const;
};

}  // namespace Ashvane
