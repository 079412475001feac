#pragma once

#include <memory>

#include "core/Fwd.h"
#include "engine/base/Listener.h"
#include "levels/GameLevelRoom.h"

namespace Ashvane {

// A room whose fight begins when the hero touches the god's stone, and has a time limit. Winning in time gives one more
// reward.
class ChallengeLevelRoom : public GameLevelRoom {
public:
    void OnPlayerLoadIntoRoom() override;
    void StartGenerateMonster(bool haveInterval) override;
    void OnRoomChanged() override;
    void ResetData() override;

protected:
    void OnLevelCompleted() override { OnChallengeEnd(true); }
    void LoadMonsterGenType() override { m_MonsterGenData.GenType = Tables::MonsterGenType::Algorithm; }
    void SetAlgorithmData() override;

private:
    Engine::Routine CalculateCd();
    void OnChallengeEnd(bool isSuccess);
    void OnScanned(bool isSuccess);
    void StopCountDown();

    Engine::Listener<int> m_OnRemainTimeChanged;  // shows the remaining seconds
    std::shared_ptr<Task> m_CountDownTask;
    float m_RemainTime = 0;  // seconds
};

}  // namespace Ashvane
