#include "levels/run/MonsterGenWave.h"

#include <algorithm>

#include "data/DataTableSystem.h"
#include "levels/run/DrawSome.h"

namespace Ashvane {

void MonsterGenWave::AddAccumulatedDifficulty(bool isElite, int monsterID, int num) {
    const Tables::Monster& monster = Table().MonsterByID.At(monsterID);
    m_AccumulatedDifficulty += (isElite ? monster.EliteDifficultyRating : monster.DifficultyRating) * float(num);
}

std::optional<MonsterGen> MonsterGenWave::MonsterDeque(int monsterID) {
    auto queue = m_UnGeneratedMonsterPool.find(monsterID);
    if (queue == m_UnGeneratedMonsterPool.end() || queue->second.empty()) {
        queue = std::ranges::find_if(m_UnGeneratedMonsterPool, [](const auto& entry) { return !entry.second.empty(); });
    }
    if (queue == m_UnGeneratedMonsterPool.end()) return std::nullopt;
    const MonsterGen next = queue->second.front();
    queue->second.pop_front();
    return next;
}

bool MonsterGenWave::AnyUnGenerateMonster() const {
    return std::ranges::any_of(m_UnGeneratedMonsterPool, [](const auto& entry) { return !entry.second.empty(); });
}

std::vector<const Tables::Monster*> MonsterGenData::GetMonstersRandomly(int num, bool isElite) const {
    std::vector<const Tables::Monster*> monsters;
    for (const int id : DrawSome(isElite ? ElitePool : CommonPool, num)) {
        monsters.push_back(&Table().MonsterByID.At(id));
    }
    return monsters;
}

}  // namespace Ashvane
