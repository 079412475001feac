#pragma once

#include "battle/music/AMusicMode.h"
#include "engine/base/ListenerGroup.h"
#include "levels/GameEvents.h"
#include "ui/GameEvents.h"

namespace Ashvane {

// The music of a run: changes when a fight begins or ends, and before the boss.
class MusicMode_Battle : public AMusicMode {
public:
    using AMusicMode::AMusicMode;

    void Enter() override;
    void Exist() override { m_Listeners.End(); }

private:
    void OnLevelLoadCompleted(const GameEvent::LevelLoadCompleted&);
    void OnEncounterBattleBegin(const GameEvent::EncounterBattleBegin&);
    void OnEncounterBattleEnd(const GameEvent::EncounterBattleEnd&);
    const BattleMusic& GetNextBattleMusic() const;
    const BattleMusic& AnyCommonMusic() const;

    Engine::ListenerGroup m_Listeners;
    const BattleMusic* m_BattleMusic = nullptr;  // part of the configuration
};

}  // namespace Ashvane
