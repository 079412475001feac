#include "levels/Victory.h"

#include <gtest/gtest.h>

#include "actors/Battlefield.h"

namespace Ashvane {
namespace {

TEST(VictoryTest, TheHeroReturnsAlsoWithoutTheScreenThatTellsOfIt) {
    Battlefield field;  // has no screens
    TellOfVictory();
    field.World.Frames(2);
    EXPECT_EQ(SystemController::GameLevelSystem->HomeBackMode, HomeBackMode::LevelCompleted);
}

}  // namespace
}  // namespace Ashvane
