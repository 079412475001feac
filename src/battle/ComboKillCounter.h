#pragma once

namespace Ashvane {

// Counts quick kills. Enough kills within one span of game time slow the game down for a moment.
class ComboKillCounter {
public:
    void ChoiceComboKillInfo();  // draws how many kills the next combo needs

    // Counts one more kill. Returns the id of the `ComboKill` row that the kill completes, whose time curve is to be
    // played; otherwise 0.
    int Count(float now);

private:
    float m_ComboKillTick = 0;  // game time at which the span ends; a span begins with its first kill
    int m_NowKillEnemyCount = 0;
    int m_NowTargetCount = 0;
    int m_ComboKillDefineId = 0;  // the row that set the target; 0 when there are no rows
};

}  // namespace Ashvane
