/*
 * Runs rooms inside a simulated world and checks how they spend a difficulty budget on waves of
 * monsters, place them, replace the dead, and then finish, save and reward. A typical test enters
 * a room through the fixture, overwrites table rows and the room's generation data, starts the
 * waves, lets simulated time pass and counts the monsters in the spawn system. Rows have to be
 * changed and random numbers queued before the call that reads them, since a wave is composed when
 * it is generated. The tables, the archive and the spawn system are reached through shared
 * objects, so loops with several cases reset what the previous case left behind.
 */
#include <fmt/format.h>

#include <set>

#include "abilities/GodWishDirector.h"
#include "engine/loop/Time.h"
#include "levels/ChallengeLevelRoom.h"
#include "levels/GameLevelSystemDefine.h"
#include "levels/MonsterGenPoint.h"
#include "levels/RunTest.h"
#include "levels/objects/SpringWater.h"

namespace Ashvane {
namespace {

using Tables::LevelType;

// The using declarations make members of the room public without changing its behaviour, so tests
// can call single steps, such as GenerateWave, and write m_MonsterGenData directly. It is a
// template because ordinary and challenge rooms are both opened this way.
template <class Room> class OpenRoom : public Room {
public:
    using Room::GenerateWave, Room::GetRewardGenPos, Room::LoadMonsterGenType, Room::SaveArchive,
        Room::SetAlgorithmData, Room::m_MonsterGenData, Room::m_RewardGenPoints;
};

// Tests the waves of a room: their difficulty budget and their monsters.
class RoomWavesTest : public RunTest {
protected:
    static constexpr int Husk = FightingGround::Husk, Wisp = FightingGround::Wisp;

    // Index 5 is late enough in the chapter for elites to come. Tests that want none lower the
    // index, to 1 or 2, or clear the elite pool.
    RoomWavesTest() {
        m_Ground.AddHero({0, 0, -15});
        m_Levels.CurChapterID = 1, m_Levels.CurLevelIndex = 5;
    }
    // A room with points for both kinds of monsters.
    OpenRoom<GameLevelRoom>& EnterArena(const LevelReward& reward = {}, LevelType type = LevelType::Encounter) {
        namespace Names = GameLevelSystemDefine;
        auto& room = EnterRoom<OpenRoom<GameLevelRoom>>(type);
        AddChild(room.Object(), Names::GameLevelStartPointTransform).Add<RoomStartPoint>();
        AddChild(room.Object(), Names::GameLevelEntranceTransform);
        Engine::SceneObject& places = AddChild(room.Object(), Names::GameLevelMonsterGenTransform);
        // The places stand 3 m apart, from x = -15 to x = 12. Even ones take the type of husks and
        // odd ones that of wisps, so there are five for each, and tests rely on that number.
        for (int i = 0; i < 10; i++) {
            Engine::SceneObject& place = AddChild(places, "Place");
            place.GetTransform().SetPosition({float(i * 3 - 15), 0, 5});
            place.Add<MonsterGenPoint>().MonsterType = Table().MonsterByID.At(i % 2 == 0 ? Husk : Wisp).Type;
        }
        // InitData needs the start point, the entrance and the monster places to be there already,
        // so the children are added first. Without an entrance it returns false.
        EXPECT_TRUE(room.InitData(
            {.RoomData = room.LevelData, .RoomReward = reward, .FollowUpChapterId = -1, .FollowUpLevelIndex = -1}));
        // Replaces the whole structure after InitData, so tests start from one known kind per
        // pool. Fields not named here go back to their defaults, which is why tests that use the
        // algorithm set the budget and WaveCount themselves.
        room.m_MonsterGenData = {.GenType = Tables::MonsterGenType::Algorithm,
                                 .ElitePool = {Wisp},
                                 .CommonPool = {Husk},
                                 .MaxAliveEnemyNum = 6};
        return room;
    }
    static Engine::SceneObject& AddChild(Engine::SceneObject& parent, std::string_view name) {
        Engine::SceneObject& child = Engine::CreateObject(std::string(name));
        child.GetTransform().SetParent(&parent.GetTransform());
        return child;
    }
    // Gives write access to the monster's table row. The rating decides how many monsters a budget
    // buys and MaxAlive how many of the kind stand at once, so set both before the wave is
    // generated.
    static Tables::Monster& Row(int monster) { return Change(Table().MonsterByID.At(monster)); }
    // Counts what the spawn system lists at this moment. A killed monster can stay listed for a
    // while, so a test that needs the living has to look at their health as well.
    static int Count(int monster, bool isElite) {
        return int(std::ranges::count_if(SystemController::MonsterSpawnSystem->AllMonsters(), [&](const auto& one) {
            return one->MonsterConfig().ID == monster && one->IsElite() == isElite;
        }));
    }
};

TEST_F(RoomWavesTest, ARoomWhoseSpringIsMissingOpensAfterItsReward) {
    const LevelReward crystal{Table().PropByType.Find(Tables::PropType::BloodCrystal)};
    // The case without a spring has to come first, because the spring is created in the second
    // pass. With a spring in the scene, taking the reward alone doesn't mark it as acquired.
    for (const bool hasSpring : {false, true}) {
        if (hasSpring) Engine::CreateObject("Spring").Add<SpringWater>();
        auto& room = EnterArena(crystal, LevelType::Recover);
        room.OnRoomRewardAcquired();
        EXPECT_EQ(room.IsRewardAcquired(), !hasSpring);
    }
}

TEST_F(RoomWavesTest, TheBudgetGrowsWithTheRoomsPassedAndTheCrowdWithTheRoomsNumber) {
    auto& room = EnterRoom<OpenRoom<GameLevelRoom>>(LevelType::Encounter);
    auto& challenge = EnterRoom<OpenRoom<ChallengeLevelRoom>>(LevelType::Challenge);
    // Both rooms get the same rules, so the differences in the results come from the kind of room
    // alone.
    for (const auto* const row : {room.LevelData, challenge.LevelData}) {
        auto& rules = Change(*m_Rules.MonsterGen.GetMonsterGenAlgorithm(row));
        rules.BaseDifficultyScore = 90, rules.DifficultyScoreIncrement = 10;
        rules.ActiveEnemyBase = 3, rules.ActiveEnemyIncrement = 0.5f, rules.MaxActiveEnemy = 6;
        rules.MinMonsterWaveNum = 2, rules.MaxMonsterWaveNum = 3;
        rules.ChallengeDifficultyCoefficient = 0.5f, rules.MinChallengeDifficulty = 60;
    }
    const struct {
        int Passed, Index;
        float Budget, ChallengeBudget;
        int Crowd;
    } cases[] = {{0, 1, 90, 60, 3}, {5, 1, 140, 70, 3}, {0, 5, 90, 60, 5}, {7, 8, 160, 80, 6}};
    // The budget is 90 + 10 for each room passed: 5 passed give 140 and 7 give 160. A challenge
    // takes half of that but at least 60, so 90 gives 60 instead of 45, and 160 gives 80. The
    // crowd follows the index instead: 3 at index 1, 5 at index 5, and at index 8 the limit of 6.
    // A challenge has the full 6 at each index.
    for (const auto& [passed, index, budget, challengeBudget, crowd] : cases) {
        SCOPED_TRACE(testing::Message() << "room " << index << " after " << passed);
        Save().LevelData->ChapterPassedRooms = passed;
        m_Levels.CurLevelIndex = index;
        room.SetAlgorithmData();
        EXPECT_FLOAT_EQ(room.m_MonsterGenData.TotalDifficultyScore, budget);
        EXPECT_EQ(room.m_MonsterGenData.MaxAliveEnemyNum, crowd);
        challenge.SetAlgorithmData();
        EXPECT_FLOAT_EQ(challenge.m_MonsterGenData.TotalDifficultyScore, challengeBudget);
        EXPECT_EQ(challenge.m_MonsterGenData.MaxAliveEnemyNum, 6);
    }
    std::set<int> waves;
    // The number of waves is drawn anew by each call, from 2 to 3 with both ends included. Twenty
    // calls make it very unlikely that one of them never comes up.
    for (int time = 0; time < 20; time++) {
        room.SetAlgorithmData();
        waves.insert(room.m_MonsterGenData.WaveCount);
    }
    EXPECT_EQ(waves, (std::set{2, 3}));
}

TEST_F(RoomWavesTest, AWaveHasSeveralMonstersOfEachKind) {
    auto& room = EnterArena();
    Row(Wisp).EliteDifficultyRating = 18;                     // half of the budget is enough for three of them
    Row(Husk).DifficultyRating = 12, Row(Husk).MaxAlive = 6;  // a third of the budget is enough for three of these
    // 50 / 18 and 33 / 12 are both about 2.8, so the expected three show that the number isn't cut
    // down to two. Together the six monsters just reach MaxAliveEnemyNum, so the whole wave can
    // stand at once when it is counted.
    room.m_MonsterGenData.TotalDifficultyScore = 100, room.m_MonsterGenData.WaveCount = 1;
    m_Ground.World.Draws({0, 0, 0, 0});  // the last number draws elites
    room.GenerateWave(false);
    m_Ground.World.Run(1);
    EXPECT_EQ(Count(Wisp, true), 3);
    EXPECT_EQ(Count(Husk, false), 3);
}

TEST_F(RoomWavesTest, ElitesAreTheLikelierTheLongerNoneHasCome) {
    auto& room = EnterArena();
    Change(*m_Rules.MonsterGen.GetMonsterGenAlgorithm(room.LevelData)).EliteCoefficient = 3;
    Row(Wisp).EliteDifficultyRating = 1000;
    // An elite's rating of 1000 is far above the budget of 40, so the accumulated difficulty alone
    // tells whether a wave has elites, and nothing needs to spawn.
    room.m_MonsterGenData.TotalDifficultyScore = 40, room.m_MonsterGenData.WaveCount = 4;
    m_Ground.World.Draws(std::vector(100, 0.45));  // elites come when their chance is at least 0.45
    const auto hasElites = [&] {
        room.GenerateWave(true);
        return room.m_MonsterGenData.Wave.GetAccumulatedDifficulty() >= 1000;
    };
    // The first wave's chance is below 0.45. A wave without elites lifts it to at least that, and
    // a wave with them drops it again, hence the alternation.
    for (const bool come : {false, true, false, true}) EXPECT_EQ(hasElites(), come);
    // Starts the waves again with two waves already counted as lacking elites. One such wave was
    // enough above, so it is the low room index that keeps them out here.
    room.m_MonsterGenData.Wave.Index = 0, room.m_MonsterGenData.NoEliteWaveNum = 2;
    m_Levels.CurLevelIndex = 2;
    EXPECT_FALSE(hasElites()) << "the chapter's first rooms have none";
}

// The three lists of a group are read in parallel: one wisp as an elite, then two husks that are
// not. The result must be the same whether the wave comes at once or one by one.
TEST_F(RoomWavesTest, AnnouncedElitesComeAsElites) {
    const Tables::MonsterGroup group{
        .FirstWaveMonsters = {Wisp, Husk}, .FirstWaveMonsterNum = {1, 2}, .FirstWaveEliteStatus = {1, 0}};
    for (const bool oneByOne : {false, true}) {
        auto& room = EnterArena();
        // The room keeps a pointer to the group, so the group has to outlive the fight. That is
        // why it is declared outside the loop.
        room.m_MonsterGenData = {.GenType = Tables::MonsterGenType::Template, .TemplateData = &group};
        room.StartGenerateMonster(oneByOne);
        m_Ground.World.Run(6);
        EXPECT_EQ(Count(Wisp, true), 1) << oneByOne;
        EXPECT_EQ(Count(Husk, false), 2) << oneByOne;
        room.OnRoomChanged();
    }
    auto& room = EnterArena();
    Change(*m_Rules.MonsterGen.GetMonsterGenAlgorithm(room.LevelData)).EliteCoefficient = 1;
    // A budget of 40 buys two elites at 20 each, but MaxAlive lets one stand at a time. The second
    // has to stay queued as an elite until the first dies.
    Row(Wisp).EliteDifficultyRating = 20, Row(Wisp).MaxAlive = 1;
    room.m_MonsterGenData.CommonPool.clear();
    room.m_MonsterGenData.TotalDifficultyScore = 40, room.m_MonsterGenData.WaveCount = 1;
    room.StartGenerateMonster(false);
    m_Ground.World.Run(0.5f);
    ASSERT_EQ(Count(Wisp, true), 1);
    SystemController::MonsterSpawnSystem->AllMonsters().front()->ForceDie(false);
    m_Ground.World.Run(6);
    EXPECT_EQ(Count(Wisp, true), 1) << "the second one, which has waited for the first one's death";
}

TEST_F(RoomWavesTest, TheFirstWaveOfAChallengeComesFasterThanItsReplacements) {
    auto& rules = Change(Table().GetKeyValue_Global());
    rules.ChallengeGenInterval = 0.5f, rules.RegularGenInterval = 2;
    auto& room = EnterArena();
    // 50 / 10 makes five husks, of which three may live at once. So three arrive at the start and
    // two are left as replacements.
    Row(Husk).DifficultyRating = 10, Row(Husk).MaxAlive = 3;
    room.m_MonsterGenData.ElitePool.clear();
    room.m_MonsterGenData.TotalDifficultyScore = 50, room.m_MonsterGenData.WaveCount = 1;
    room.StartGenerateMonster(true);
    // Returns the simulated seconds until exactly that many husks are listed, measured from the
    // call. Consecutive calls therefore give the gaps between arrivals.
    const auto secondsUntil = [&](int count) {
        const float begin = Engine::Time::Now();
        EXPECT_TRUE(m_Ground.RunUntil([&] { return Count(Husk, false) == count; }, 8)) << count;
        return Engine::Time::Now() - begin;
    };
    const float arrival = secondsUntil(1);
    EXPECT_NEAR(secondsUntil(2), 0.5f, 0.1f);
    EXPECT_NEAR(secondsUntil(3), 0.5f, 0.1f);
    m_Ground.World.Run(1);
    const auto first = SystemController::MonsterSpawnSystem->AllMonsters();
    for (const auto& monster : first) monster->ForceDie(false);
    // The dead have to leave the list before a new husk can be counted as the first, so the two
    // times together span from the deaths to the arrival. It matches the arrival at the start,
    // while the next replacement takes the regular interval of 2 seconds.
    EXPECT_NEAR(secondsUntil(0) + secondsUntil(1), arrival, 0.1f) << "the first one doesn't wait";
    EXPECT_NEAR(secondsUntil(2), 2, 0.1f);
}

TEST_F(RoomWavesTest, TheKindsOfAWaveShareItsBudget) {
    auto& room = EnterArena({}, LevelType::Challenge);  // a challenge uses all kinds
    room.m_MonsterGenData.CommonPool = {Husk, Wisp, FightingGround::Lancer};
    for (const int monster : room.m_MonsterGenData.CommonPool) {
        Row(monster).DifficultyRating = 20, Row(monster).MaxAlive = 6;
    }
    // Without fluctuation the shares are exact: 60, 40 and 20 of the 120, which at 20 each are
    // three, two and one monster.
    Change(*m_Rules.MonsterGen.GetMonsterGenAlgorithm(room.LevelData)).FluctuateCoefficient = 0;
    m_Levels.CurLevelIndex = 1;  // without elites
    room.m_MonsterGenData.TotalDifficultyScore = 120, room.m_MonsterGenData.WaveCount = 1;
    room.GenerateWave(false);
    m_Ground.World.Run(1);
    std::vector<int> counts;
    // The shares belong to positions in the wave's own list of kinds, not to particular monsters,
    // so the counts are read in the order of that list and not of the pool.
    for (const Tables::Monster* const kind : room.m_MonsterGenData.Wave.Commons) {
        counts.push_back(Count(kind->ID, false));
    }
    EXPECT_EQ(counts, (std::vector{3, 2, 1})) << "a half, a third, and the rest";
}

TEST_F(RoomWavesTest, TheDeadAreReplacedByTheirOwnKindFirst) {
    MonsterGenWave wave;
    // The second argument marks an elite, here the husk. It is queued first but must come out
    // last, because the argument of MonsterDeque asks for wisps and other kinds serve only when no
    // wisp is left. An empty queue gives an empty result, which ends the loop below.
    for (const int monster : {Husk, Wisp, Wisp}) wave.AddMonsterToQueue(monster, monster == Husk);
    std::vector<int> next;
    while (const auto monster = wave.MonsterDeque(Wisp)) {
        next.push_back(monster->MonsterID);
        EXPECT_EQ(monster->IsElite, monster->MonsterID == Husk);
        EXPECT_EQ(wave.AnyUnGenerateMonster(), next.size() < 3);
    }
    EXPECT_EQ(next, (std::vector{Wisp, Wisp, Husk}));
}

TEST_F(RoomWavesTest, AMonsterWithoutAFreePlaceComesLater) {
    auto& room = EnterArena();  // with five places for husks
    Row(Husk).DifficultyRating = 10, Row(Husk).MaxAlive = 6;
    room.m_MonsterGenData.ElitePool.clear();
    // 60 / 10 makes six husks for five places, while the limits on the living would allow all six.
    // Only the lack of a place can hold the last one back.
    room.m_MonsterGenData.TotalDifficultyScore = 60, room.m_MonsterGenData.WaveCount = 1;
    room.StartGenerateMonster(false);
    m_Ground.World.Run(0.5f);
    // A reference to the live list, not a copy, so its size grows when the sixth husk arrives and
    // back() is then that husk.
    const auto& husks = SystemController::MonsterSpawnSystem->AllMonsters();
    EXPECT_EQ(husks.size(), 5u);
    for (const auto& husk : husks) EXPECT_TRUE(husk->NeedHangout) << "the first ones don't know of the hero yet";
    EXPECT_TRUE(m_Ground.RunUntil([&] { return husks.size() == 6; }, 20));
    EXPECT_FALSE(husks.back()->NeedHangout);
}

TEST_F(RoomWavesTest, NothingIsSavedForADeadHeroNorAfterADevelopersJump) {
    auto& room = EnterArena();
    AttributeProperty& hero = Hero()->Attribute();
    constexpr int BoltWish = 51101;
    Hero()->GodWish().AcquireUnchecked(Table().GodWishByID.At(BoltWish), 1, 1);
    // The cases that save come last and both have a health of 40, so the checks after the loop
    // describe what they wrote.
    const struct {
        float Health;
        LevelRoomLoadMode Mode;
        bool IsSaved;
    } cases[] = {{0, LevelRoomLoadMode::Common, false},
                 {40, LevelRoomLoadMode::Gm, false},
                 {40, LevelRoomLoadMode::Common, true},
                 {40, LevelRoomLoadMode::ArchiveRestore, true}};
    for (const auto& [health, mode, isSaved] : cases) {
        // Zero marks the archive as unwritten before each case. Otherwise the room's ID from an
        // earlier save would look like a new one.
        Save().LevelData->RoomID = 0;
        hero.SetValue(AttributeType::CurrentHealth, health);
        m_Levels.CurLevelLoadMode = mode;
        room.SaveArchive();
        EXPECT_EQ(Save().LevelData->RoomID, isSaved ? room.LevelData->ID : 0) << health << " " << int(mode);
    }
    const Arhive::GamePlayData& record = *m_Rules.GamePlay.GetGamePlayArchiveByRole();
    EXPECT_EQ(record.CurrentHealth, 40);
    EXPECT_EQ(record.MaxHealth, hero.GetValue(AttributeType::MaxHealth));
    EXPECT_EQ(record.LeftReliveCount, 1);
    // The second save has to replace the list of abilities. If it appended to it, the one wish
    // would be there twice.
    EXPECT_EQ(Save().OwnedAbilities.size(), 1u) << "saved twice, but owned once";
}

TEST_F(RoomWavesTest, ASpawnPointCreatesOneMonsterAtATime) {
    EnterArena();
    auto& place = Engine::CreateObject("Place").Add<MonsterGenPoint>();
    EXPECT_FALSE(place.HaveMonsterNearly());
    // The second call comes while the place still waits after the first, so it is dropped and a
    // single husk appears.
    for (int time = 0; time < 2; time++) place.Generate(false, Husk, false);
    EXPECT_TRUE(place.IsWaitInterval());
    m_Ground.World.Run(0.2f);
    EXPECT_EQ(Count(Husk, false), 1);
    EXPECT_FALSE(place.IsWaitInterval());
    // The place is moved and not the monster, measured from where the monster stands at that time.
    // The limit lies between 1.4 m and 1.6 m.
    for (const auto& [distance, isNear] : {std::pair(1.4f, true), {1.6f, false}}) {
        const Engine::Vector3 monster = SystemController::MonsterSpawnSystem->AllMonsters().front()->Position();
        place.GetTransform().SetPosition(monster + Engine::Vector3{distance, 0, 0});
        EXPECT_EQ(place.HaveMonsterNearly(), isNear) << distance;
    }
}

TEST_F(RoomWavesTest, TheRingOfAMonsterThatWontComeCloses) {
    EnterArena();
    Engine::CreateObject("Place").Add<MonsterGenPoint>().Generate(false, Husk, true);
    m_Ground.World.Run(0.2f);
    const Engine::SceneObject& ring = *Engine::FindRoot("MonsterSpawner")->Child("Seal/Warning");
    EXPECT_TRUE(ring.Active());
    // Clears the monsters while the husk is still on its way. Its ring has to close soon, and the
    // two further seconds show that the husk was dropped and not just delayed.
    SystemController::MonsterSpawnSystem->ClearAllMonster();
    m_Ground.World.Run(0.1f);
    EXPECT_FALSE(ring.Active());
    m_Ground.World.Run(2);
    EXPECT_EQ(Count(Husk, false), 0);
}

TEST_F(RoomWavesTest, LaterWavesHaveMoreKindsOfElitesAndChallengesAllCommonMonsters) {
    for (const LevelType type : {LevelType::Encounter, LevelType::Challenge}) {
        auto& room = EnterArena({}, type);
        room.m_MonsterGenData.ElitePool = {Wisp, FightingGround::Lancer, FightingGround::Slinger};
        room.m_MonsterGenData.CommonPool = {Husk, FightingGround::Brute};
        room.m_MonsterGenData.TotalDifficultyScore = 1, room.m_MonsterGenData.WaveCount = 4;
        // A draw of 0 lets elites into each wave. The number of their kinds follows the wave, 1,
        // 2, 3, and then stays at 3 because the pool holds no more.
        for (const std::size_t kinds : {1, 2, 3, 3}) {
            // Queued anew for each wave, with more numbers than it is expected to use, so that no
            // real random number decides a case.
            m_Ground.World.Draws(std::vector<double>(20, 0));
            room.GenerateWave(true);
            EXPECT_EQ(room.m_MonsterGenData.Wave.Elites.size(), kinds);
            EXPECT_EQ(room.m_MonsterGenData.Wave.Commons.size(), type == LevelType::Challenge ? 2u : 1u);
        }
        room.m_MonsterGenData.Wave.Index = 0;
        m_Ground.World.Draws(std::vector(20, 0.99));
        room.GenerateWave(true);
        EXPECT_EQ(room.m_MonsterGenData.Wave.Commons.size(), 2u) << "other waves have them all by lot";
    }
}

TEST_F(RoomWavesTest, RandomGaussianIsNormallyDistributed) {
    float sum = 0, squares = 0;
    // With 4000 numbers the mean has a standard error of about 0.5 / 63 = 0.008, so a tolerance of
    // 0.05 is some six times wider and chance failures are very rare. Inside this test the name
    // hides the fixture's Count.
    constexpr int Count = 4000;
    for (int time = 0; time < Count; time++) {
        const float number = m_Rules.MonsterGen.RandomGaussian(3, 0.5f);
        sum += number, squares += (number - 3) * (number - 3);
    }
    EXPECT_NEAR(sum / Count, 3, 0.05f);
    EXPECT_NEAR(std::sqrt(squares / Count), 0.5f, 0.05f);
}

TEST_F(RoomWavesTest, ASceneWithoutExitsIsLogged) {
    // EnterArena can't be used here, because it adds the entrance and expects InitData to succeed.
    auto& room = EnterRoom(LevelType::Encounter);
    AddChild(room.Object(), GameLevelSystemDefine::GameLevelStartPointTransform).Add<RoomStartPoint>();
    EXPECT_FALSE(room.InitData({.RoomData = room.LevelData}));
    const std::string message = fmt::format("The scene \"{}\" lacks \"@RoomEntrance\"", room.LevelData->SceneRes);
    EXPECT_TRUE(std::ranges::any_of(m_Ground.World.Lines(),
                                    [&](const std::string& line) { return line.find(message) != line.npos; }));
}

TEST_F(RoomWavesTest, ARoomsMonstersAreEitherElitesOrCommon) {
    auto& room = EnterRoom<OpenRoom<GameLevelRoom>>(LevelType::Encounter);
    auto& rules = Change(*m_Rules.MonsterGen.GetMonsterGenAlgorithm(room.LevelData));
    rules.MaxEliteTypeNum = 2, rules.MinCommonMonsterTypeNum = 2, rules.MaxCommonMonsterTypeNum = 3;
    std::set<std::size_t> elites, commons;
    // The pools are drawn anew each time, and thirty draws are enough to see each allowed size. A
    // monster in both pools would make find_first_of stop before the end.
    for (int time = 0; time < 30; time++) {
        room.SetAlgorithmData();
        const auto &elite = room.m_MonsterGenData.ElitePool, &common = room.m_MonsterGenData.CommonPool;
        elites.insert(elite.size()), commons.insert(common.size());
        EXPECT_EQ(std::ranges::find_first_of(elite, common), elite.end());
    }
    EXPECT_EQ(elites, (std::set<std::size_t>{1, 2}));
    EXPECT_EQ(commons, (std::set<std::size_t>{2, 3}));
}

TEST_F(RoomWavesTest, TheDeadAreReplacedWaveByWaveUntilTheBudgetIsSpent) {
    auto& room = EnterArena();
    Row(Husk).DifficultyRating = 10, Row(Husk).MaxAlive = 2;
    room.m_MonsterGenData.ElitePool.clear();
    // 120 at 10 each pays for twelve husks. The first wave's 54 give five and the second wave gets
    // the other seven, so no part of the budget is lost or spent twice.
    room.m_MonsterGenData.TotalDifficultyScore = 120, room.m_MonsterGenData.WaveCount = 2;
    Arhive::GamePlayData& record = *m_Rules.GamePlay.GetGamePlayArchiveByRole();
    record.ContinuousDeathTimes = 2;
    room.StartGenerateMonster(false);
    EXPECT_TRUE(room.IsInBattleStatus());
    int kills = 0, crowd = 0;
    // Runs at each step of the simulation and kills at most one living husk. Killing starts once
    // two have stood together, which proves that the limit of two is reached. Health tells the
    // living from the dead that are still listed, so no husk is counted twice.
    const auto fight = [&] {
        const auto& monsters = SystemController::MonsterSpawnSystem->AllMonsters();
        const auto alive = [](const auto& monster) {
            return monster->Attribute().GetValue(AttributeType::CurrentHealth) > 0;
        };
        crowd = std::max(crowd, int(std::ranges::count_if(monsters, alive)));
        const auto victim = std::ranges::find_if(monsters, alive);
        if (crowd == 2 && victim != monsters.end()) {
            (*victim)->ForceDie(false);
            kills++;
        }
        return room.IsCompleted;
    };
    EXPECT_TRUE(m_Ground.RunUntil(fight, 60));
    EXPECT_EQ(kills, 5 + 7) << "45 and 55 percent of the budget";
    EXPECT_EQ(crowd, 2);
    EXPECT_FALSE(room.IsInBattleStatus());
    EXPECT_TRUE(m_Ground.RunUntil([&] { return record.ContinuousDeathTimes == 0; }, 5)) << "the game's last room";
}

TEST_F(RoomWavesTest, MonstersThatCantBeCreatedCountAsKilled) {
    constexpr int Unknown = 999;
    // Four of the five can't be created: the three wisps, whose resource is replaced below, and
    // the one with the unknown ID. They have to be counted off, or the room would wait for their
    // deaths forever, yet they mustn't complete it while the husk lives.
    const Tables::MonsterGroup group{.FirstWaveMonsters = {Wisp, Husk, Unknown},
                                     .FirstWaveMonsterNum = {3, 1, 1},
                                     .FirstWaveEliteStatus = {0, 0, 0}};
    Change(Table().RoleResourceByID.At(Row(Wisp).Res)).Res = "Nothing";
    for (const bool oneByOne : {false, true}) {
        SCOPED_TRACE(oneByOne);
        auto& room = EnterArena();
        room.m_MonsterGenData = {.GenType = Tables::MonsterGenType::Template, .TemplateData = &group};
        room.StartGenerateMonster(oneByOne);
        EXPECT_TRUE(m_Ground.RunUntil([] { return Count(Husk, false) == 1; }, 6));
        m_Ground.World.Run(1);
        EXPECT_FALSE(room.IsCompleted);
        SystemController::MonsterSpawnSystem->AllMonsters().front()->ForceDie(false);
        EXPECT_TRUE(m_Ground.RunUntil([&] { return room.IsCompleted; }, 8));
        m_Ground.World.Run(1);
    }
}

TEST_F(RoomWavesTest, AFightThatTheHeroHasLostIsNotWon) {
    const struct {
        int Lives;
        bool Rises, IsWon;
    } cases[] = {{0, false, false}, {1, false, true}, {0, true, true}};
    // The hero dies before the last monster. With no life left and no revival the room must stay
    // uncompleted, while either a spare life or having risen already lets the monsters' deaths win
    // it.
    for (const auto& [lives, rises, isWon] : cases) {
        SCOPED_TRACE(testing::Message() << lives << " lives left, rises " << rises);
        auto& room = EnterArena();
        room.m_MonsterGenData.TotalDifficultyScore = 1, room.m_MonsterGenData.WaveCount = 1;
        room.StartGenerateMonster(false);
        m_Ground.World.Run(0.5f);
        Hero()->Attribute().SetValue(AttributeType::LeftReliveCount, float(lives));
        Hero()->ForceDie(false);
        if (rises) Hero()->Relive();
        for (const auto& monster : SystemController::MonsterSpawnSystem->AllMonsters()) monster->ForceDie(false);
        EXPECT_EQ(m_Ground.RunUntil([&] { return room.IsCompleted; }, 0.5f), isWon);
        room.OnRoomChanged();
        // Brings the hero back to life at the starting place, or the next case would begin with a
        // dead one.
        Hero()->Born({0, 0, -15});
    }
}

TEST_F(RoomWavesTest, TheBossAlwaysComesFromATemplateAndOthersSeldom) {
    // The boss gets a template even at a draw of 0.5. For an encounter the limit lies between 0.05
    // and 0.15.
    for (const auto& [type, draw, isTemplate] : {std::tuple(LevelType::Boss, 0.5, true),
                                                 {LevelType::Encounter, 0.05, true},
                                                 {LevelType::Encounter, 0.15, false}}) {
        auto& room = EnterRoom<OpenRoom<GameLevelRoom>>(type);
        m_Ground.World.Draws({draw});
        room.LoadMonsterGenType();
        EXPECT_EQ(room.m_MonsterGenData.GenType == Tables::MonsterGenType::Template, isTemplate) << draw;
    }
}

TEST_F(RoomWavesTest, TemplateWavesHaveTheMonstersOfTheirRow) {
    // The second wave has no elite statuses, and a missing one has to count as not elite.
    const Tables::MonsterGroup group{.FirstWaveMonsters = {Husk, Wisp, Husk},
                                     .FirstWaveMonsterNum = {4, 2, 1},
                                     .FirstWaveEliteStatus = {0, 0, 1},
                                     .SecondWaveMonsters = {Wisp},
                                     .SecondWaveMonsterNum = {3}};
    std::vector<std::string> waves;
    for (const int wave : {0, 1, 2, 3}) {
        std::string& who = waves.emplace_back();
        for (const MonsterGroupGen& some : m_Rules.MonsterGen.GetWaveDataFromTemplate(&group, wave)) {
            who += fmt::format("{}{}x{} ", some.IsElite ? "elite " : "", some.MonsterID, some.Num);
        }
    }
    // Waves are numbered from 1, so 0 gives nothing, and neither does 3, for which the group has
    // no monsters.
    EXPECT_EQ(waves, (std::vector<std::string>{"", "101x4 104x2 elite 101x1 ", "104x3 ", ""}));

    auto& row = Change(*EnterRoom(LevelType::Encounter).LevelData);
    // The weights 10 and 90 split the draws at 0.1: 0.05 falls to group 101, while 0.15 and 0.95
    // fall to group 102.
    row.MonsterGenGroups = {101, 102}, row.MonsterGroupRandomWeight = {10, 90};
    for (const auto& [draw, group] : {std::pair(0.05, 101), {0.15, 102}, {0.95, 102}}) {
        m_Ground.World.Draws({draw});
        EXPECT_EQ(m_Rules.MonsterGen.GetMonsterGenTemplate(row.ID), group) << draw;
    }
}

TEST_F(RoomWavesTest, OnlyMonstersOfTheRoomsThemeComeByLot) {
    constexpr int Oaths = 4;  // the theme that also has a boss and its shades
    auto& room = Change(*EnterRoom(LevelType::Encounter).LevelData);
    for (const int theme : {room.ThemeID, Oaths}) {
        room.ThemeID = theme;
        // Asking for 100 lets the draw run through the candidates, so a wrong theme or category
        // would show up. The second argument lists monsters to leave out.
        const std::vector<int> drawn = m_Rules.MonsterGen.GetMonstersRandomly(100, std::vector{Wisp});
        EXPECT_GE(drawn.size(), theme == Oaths ? 5u : 4u);
        for (const int monster : drawn) {
            EXPECT_EQ(Row(monster).ThemeID, theme) << monster;
            EXPECT_EQ(Row(monster).Category, Tables::MonsterCategory::Normal) << monster;
            EXPECT_NE(monster, Wisp);
        }
    }
}

TEST_F(RoomWavesTest, SummonedMonstersEndNoWaveButKeepTheRoomClosed) {
    auto& room = EnterArena();
    Row(Wisp).Category = Tables::MonsterCategory::Summoned;
    room.m_MonsterGenData.ElitePool.clear();
    room.m_MonsterGenData.TotalDifficultyScore = 1, room.m_MonsterGenData.WaveCount = 2;  // one monster in each
    room.StartGenerateMonster(false);
    m_Ground.World.Run(0.5f);
    // The room's own husk is still alive, so if the summoned wisp's death were counted, it would
    // end the wave of one and raise the index to 2.
    m_Ground.AddMonster(Wisp, {5, 0, 0}).ForceDie(false);
    EXPECT_EQ(room.m_MonsterGenData.Wave.Index, 1);

    MonsterActor& summoned = m_Ground.AddMonster(Wisp, {5, 0, 0});
    const auto killOthers = [&] {
        for (const auto& monster : SystemController::MonsterSpawnSystem->AllMonsters()) {
            if (monster != &summoned) monster->ForceDie(false);
        }
        return room.IsCompleted;
    };
    // Killing the others takes the room through both waves, but the living summoned monster keeps
    // it from completing.
    EXPECT_FALSE(m_Ground.RunUntil(killOthers, 5));
    EXPECT_EQ(room.m_MonsterGenData.Wave.Index, 2);
    summoned.ForceDie(false);
    EXPECT_TRUE(m_Ground.RunUntil(killOthers, 1));
}

TEST_F(RoomWavesTest, OnlyOneRoomOfASectionGivesAHammer) {
    // A copy of the row, so that limiting its rewards to the hammer doesn't change the table. With
    // nothing else to draw, an invalid reward means that the hammer was refused.
    Tables::LevelRoom next = *EnterRoom(LevelType::Encounter).LevelData;
    next.InGameRewards = {Tables::PropType::RemouldHammer};
    m_Levels.CurLevelIndex = 3;
    const auto draw = [&] {
        return m_Levels.RewardGenerator().GetRewardRandomlyByCategory(Tables::PropCategory::InGame, next);
    };
    const LevelReward hammer = draw();
    EXPECT_TRUE(hammer.IsValid());
    // Entering a room that offers the hammer is enough to rule out a second one. The hero doesn't
    // have to pick it up.
    EnterArena(hammer);
    EXPECT_FALSE(draw().IsValid());
}

TEST_F(RoomWavesTest, TheRewardLiesWhereTheHeroCanWalkTo) {
    auto& room = EnterArena();
    PlayerActor& hero = *Hero();
    const float radius = Table().GetKeyValue_Global().LevelRewardDropRadius;
    // The middle of the floor, a place near one edge and one near a corner. Close to an edge the
    // direction matters, since the reward must keep its full distance from the hero and still lie
    // on the floor.
    for (const Engine::Vector3 place : {Engine::Vector3{}, {19, 0, 0}, {-19, 0, 19}}) {  // the floor ends at 20 m
        hero.SetPosition(place);
        const Engine::Vector3 reward = room.GetRewardGenPos(false);
        EXPECT_NEAR(Engine::Distance(reward, hero.Position()), radius, 0.01f);
        EXPECT_LT(std::max(std::abs(reward.x), std::abs(reward.z)), 20);
    }
    auto& point = Engine::CreateObject("Point").Add<RewardGenPoint>();
    point.GetTransform().SetPosition({1, 0, 2});
    room.m_RewardGenPoints.emplace_back(&point);
    EXPECT_EQ(room.GetRewardGenPos(true), (Engine::Vector3{1, 0, 2})) << "a place that the room's author has chosen";
    // With false the chosen point is passed over, although it is still registered.
    EXPECT_NE(room.GetRewardGenPos(false), (Engine::Vector3{1, 0, 2}));
}

}  // namespace
}  // namespace Ashvane
