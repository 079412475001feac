#include "battle/RoomMonsterGenPointsHandler.h"

#include <gtest/gtest.h>

#include "battle/FightingGround.h"
#include "levels/MonsterGenPoint.h"

namespace Ashvane {
namespace {

using Tables::MonsterType;

class RoomMonsterGenPointsHandlerTest : public testing::Test {
protected:
    static constexpr int Husk = FightingGround::Husk;  // a monster of the close-range type

    MonsterGenPoint& AddPoint(Engine::Vector3 place, MonsterType type, int monster = 0, bool marked = false) {
        Engine::SceneObject& object = Engine::CreateObject("Point");
        object.GetTransform().SetPosition(place);
        auto& point = object.Add<MonsterGenPoint>();
        point.MonsterType = type, point.MonsterID = monster, point.IsValidWhenFirstWave = marked;
        m_Points.push_back(&point);
        RoomMonsterGenPointsHandler::ManageRoomMonsterGenPoints(m_Points);
        return point;
    }
    static const MonsterGenPoint* Choose(bool firstWave = false) {
        return RoomMonsterGenPointsHandler::GetMonsterGenPoint(Husk, firstWave, true);
    }

    FightingGround m_Ground;
    std::vector<MonsterGenPoint*> m_Points;
};

TEST_F(RoomMonsterGenPointsHandlerTest, PrefersThePlaceMadeForTheMonsterThenThoseForItsType) {
    EXPECT_EQ(Choose(), nullptr);
    AddPoint({9, 0, 0}, MonsterType::LongRange);
    EXPECT_EQ(Choose(), nullptr);
    MonsterGenPoint &far = AddPoint({8, 0, 0}, MonsterType::CloseRange),
                    &near = AddPoint({5, 0, 0}, MonsterType::CloseRange);
    EXPECT_EQ(Choose(), &far) << "without a hero the first";
    m_Ground.AddHero({});
    EXPECT_EQ(Choose(), &near);
    MonsterGenPoint& own = AddPoint({0, 0, 9}, MonsterType::None, Husk);
    EXPECT_EQ(Choose(), &own);
    own.GetTransform().SetPosition({0, 0, 2.9f});
    EXPECT_EQ(Choose(), &near) << "the own one lies at the hero's feet";
    near.GetTransform().SetPosition({0, 0, 3});
    EXPECT_EQ(Choose(), &far);
}

TEST_F(RoomMonsterGenPointsHandlerTest, TheFirstWaveLeavesMarkedPlacesForTheEnd) {
    MonsterGenPoint &marked = AddPoint({5, 0, 0}, MonsterType::CloseRange, 0, true),
                    &plain = AddPoint({8, 0, 0}, MonsterType::CloseRange);
    m_Ground.AddHero({});
    EXPECT_EQ(Choose(true), &plain);
    EXPECT_EQ(Choose(false), &marked);
    plain.Generate(false, Husk, false);
    EXPECT_EQ(Choose(true), &marked);
}

TEST_F(RoomMonsterGenPointsHandlerTest, APointIsTakenWhileAMonsterAppearsOrStandsThere) {
    MonsterGenPoint& point = AddPoint({8, 0, 0}, MonsterType::CloseRange);
    m_Ground.AddHero({});
    point.Generate(true, Husk, true);
    point.Generate(true, Husk, true);
    EXPECT_EQ(Choose(), nullptr);
    m_Ground.World.Frames(5);
    EXPECT_NE(Engine::FindRoot("MonsterSpawner"), nullptr) << "it is announced";
    RoomMonsterGenPointsHandler::ClearMonsterGenPointCd();
    EXPECT_EQ(Choose(), nullptr) << "two monsters would appear in one another";
    m_Ground.World.Run(2);
    ASSERT_EQ(SystemController::MonsterSpawnSystem->AllMonsters().size(), 1u);
    MonsterActor& monster = *SystemController::MonsterSpawnSystem->AllMonsters()[0];
    EXPECT_TRUE(monster.IsElite());
    EXPECT_FALSE(monster.NeedHangout);
    EXPECT_EQ(Choose(), nullptr) << "it stands there";
    monster.GetBehaviorTree().Stop(true);
    monster.SetPosition({6.49f, 0, 0});
    EXPECT_EQ(Choose(), &point);
    EXPECT_TRUE(m_Ground.RunUntil([&] { return Engine::FindRoot("MonsterSpawner") == nullptr; }, 3));

    point.Generate(false, 999, false);  // an unknown monster, which is never created
    EXPECT_EQ(Choose(), &point);
}

}  // namespace
}  // namespace Ashvane
