#include "battle/LocalPlayerSystem.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "actors/Battlefield.h"
#include "battle/FightingGround.h"
#include "data/ArchiveSystem.h"
#include "data/archive/ArchiveFiles.h"
#include "engine/assets/AssetStore.h"
#include "engine/cameras/VirtualCamera.h"
#include "levels/run/GameDataHandleSystem.h"

namespace Ashvane {
namespace {

using Engine::Vector3;

constexpr int Artemis = 1, Felix = 2, Nobody = 77;

class LocalPlayerSystemTest : public testing::Test, public Engine::Tracked {
public:
    void OnRole(int role) { m_Roles.push_back(role); }
    void OnDone() { m_Done++; }

protected:
    LocalPlayerSystemTest() { m_Player.RoleChangedEvent.Add(Engine::Bind<&LocalPlayerSystemTest::OnRole>(*this)); }
    Engine::Listener<> Done() { return Engine::Bind<&LocalPlayerSystemTest::OnDone>(*this); }
    void WaitForAll(int calls) {
        EXPECT_TRUE(m_Ground.RunUntil([&] { return m_Done == calls; }, 2)) << m_Done;
    }
    PlayerActor& Hero() const { return *m_Player.GetPlayerRole(); }

    FightingGround m_Ground;
    LocalPlayerSystem& m_Player = *SystemController::LocalPlayerSystem;
    std::vector<int> m_Roles;
    int m_Done = 0;
};

TEST_F(LocalPlayerSystemTest, TheFirstTimeTheHeroOfTheSaveComesAndThenHeIsMoved) {
    EXPECT_EQ(m_Player.GetPlayerRole(), nullptr);
    m_Player.SpawnLocalPlayerRole({1, 0, 2}, 90, Done());
    m_Player.SpawnLocalPlayerRole({3, 0, 4}, {}, Done());  // while the hero is being loaded
    EXPECT_EQ(m_Done, 0);
    WaitForAll(2);
    const PlayerActor* const first = &Hero();
    EXPECT_EQ(Hero().RoleID(), Felix);
    EXPECT_EQ(Hero().Position(), (Vector3{3, 0, 4}));
    EXPECT_EQ(Hero().Forward(), (Vector3{1, 0, 0}));
    m_Player.SpawnLocalPlayerRole({5, 0, 6}, 0, Done());
    EXPECT_EQ(m_Done, 3);
    EXPECT_EQ(&Hero(), first);
    EXPECT_EQ(Hero().Position(), (Vector3{5, 0, 6}));
    EXPECT_EQ(m_Roles, (std::vector<int>{Felix}));
}

TEST_F(LocalPlayerSystemTest, AnotherHeroTakesOverAndIsKeptInTheSave) {
    m_Player.SetNowRole(Felix, {}, false, {}, Done());
    WaitForAll(1);
    const Engine::Ref<PlayerActor> felix = &Hero();
    m_Player.SetNowRole(Artemis, {2, 0, 0}, false, {}, Done());
    m_Player.SetNowRole(Artemis, {4, 0, 0}, false, {}, Done());  // this hero is being loaded already
    WaitForAll(3);
    m_Ground.World.Frame();
    EXPECT_FALSE(felix);
    EXPECT_EQ(Hero().Position(), (Vector3{2, 0, 0}));
    EXPECT_EQ(m_Roles, (std::vector<int>{Felix, Artemis}));
    EXPECT_EQ(SystemController::ArchiveSystem->GetNowUserArchive().NowRoleId, Artemis);
    const auto* const record = SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole(Artemis);
    EXPECT_EQ(record->MaxHealth, Hero().Attribute().GetValue(AttributeType::MaxHealth));
    EXPECT_EQ(record->LeftReliveCount, 1);
    const auto isStored = [] {
        const auto stored = ArchiveFiles().Load();
        return stored && stored->NowRoleId == Artemis;
    };
    EXPECT_TRUE(m_Ground.RunUntil(isStored, 1)) << "the file names the new hero, should the game end now";
    m_Player.SetNowRole(Nobody, {}, false, {}, Done());
    EXPECT_EQ(m_Done, 4);
    EXPECT_EQ(m_Player.NowRoleId(), Artemis);
}

TEST(LocalPlayerSystem, AHeroWhoCantBeLoadedChangesNothing) {
    Battlefield field;
    LocalPlayerSystem& player = *SystemController::LocalPlayerSystem;
    const PlayerActor& hero = field.AddHero();
    player.SetNowRole(Fighters::MissingHero, {}, false);
    player.SpawnLocalPlayerRole({2, 0, 0});
    field.World.Frames(5);
    EXPECT_EQ(player.GetPlayerRole(), &hero);
    EXPECT_EQ(player.NowRoleId(), Fighters::Hero);
    EXPECT_EQ(SystemController::ArchiveSystem->GetNowUserArchive().NowRoleId, Fighters::Hero);
    EXPECT_EQ(hero.Position(), (Vector3{2, 0, 0}));
    EXPECT_THAT(field.World.Lines(), testing::Contains(testing::HasSubstr("The hero of role 2 can't be loaded")));
}

}  // namespace
}  // namespace Ashvane
