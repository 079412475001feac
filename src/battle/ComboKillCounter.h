#pragma once

namespace Ashvane {

// Counts quick kills. Enough of them within one span of game time slow the game down for a moment.
class ComboKillCounter {
public:
    void ChoiceComboKillInfo();  // draws how many are needed next

    // One more kill. The `ComboKill` row that it completes, whose curve is to be played; else 0.
    int Count(float now);

private:
    float m_ComboKillTick = 0;  // when the span ends, which began with its first kill
    int m_NowKillEnemyCount = 0;
    int m_NowTargetCount = 0;
    int m_ComboKillDefineId = 0;  // the row that set the target; 0: there are none
};

}  // namespace Ashvane
