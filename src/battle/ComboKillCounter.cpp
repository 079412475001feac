#include "battle/ComboKillCounter.h"

#include <utility>
#include <vector>

#include "core/helpers/Utility.h"
#include "data/DataTableSystem.h"
#include "engine/base/Random.h"

namespace Ashvane {

void ComboKillCounter::ChoiceComboKillInfo() {
    const auto& rows = Table().ComboKill;
    if (rows.empty()) return;
    std::vector<float> weights;
    for (const Tables::ComboKill& row : rows) weights.push_back(row.Weight);
    const Tables::ComboKill& row = rows[Utility::RandomByProbability(weights)];
    m_ComboKillDefineId = row.ID;
    m_NowTargetCount = Engine::Random::Int(row.RangeBegin, row.RnageEnd);
}

// The count goes on after a full combo: later kills within the same span count towards the next target.
int ComboKillCounter::Count(float now) {
    if (now > m_ComboKillTick) {
        m_NowKillEnemyCount = 0;
        m_ComboKillTick = now + Table().GetKeyValue_Global().ComboKillTime;
    }
    m_NowKillEnemyCount++;
    if (m_NowKillEnemyCount < m_NowTargetCount) return 0;
    const int reached = m_ComboKillDefineId;
    ChoiceComboKillInfo();
    return reached;
}

}  // namespace Ashvane
