#pragma once

#include <gtest/gtest.h>

#include <algorithm>

#include "battle/FightingGround.h"
#include "data/ArchiveSystem.h"
#include "levels/GameLevelSystem.h"
#include "levels/run/GameDataHandleSystem.h"

namespace Ashvane {

// A fixture for the rules of a run, in rooms with only an empty floor. The tables belong to the test's own world, so
// tests may change their rows.
class RunTest : public testing::Test {
protected:
    RunTest() { Save().LevelData.emplace(); }

    static Arhive::ArchiveData& Save() { return SystemController::ArchiveSystem->GetNowUserArchive(); }
    template <class Row> static Row& Change(const Row& row) { return const_cast<Row&>(row); }

    template <class Room = GameLevelRoom> static Room& EnterRoom(Tables::LevelType type) {
        auto& room = Engine::CreateObject("Room").Add<Room>();
        room.LevelData = &*std::ranges::find(Table().LevelRoom, type, &Tables::LevelRoom::LevelType);
        SystemController::GameLevelSystem->CurrentRoom = &room;
        return room;
    }

    FightingGround m_Ground;
    GameDataHandleSystem& m_Rules = *SystemController::GameDataHandleSystem;
    GameLevelSystem& m_Levels = *SystemController::GameLevelSystem;
};

}  // namespace Ashvane
