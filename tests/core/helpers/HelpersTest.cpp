/*
 * Checks small helpers for draws, curves, ground geometry, table values, layers, hit buffers and
 * dates. The fixture supplies a world whose random draws a test can set, so that each draw leads
 * to a known choice. Most tests go to the edges: empty input, zero weights, unknown names and
 * draws at a limit.
 */
#include <gtest/gtest.h>

#include "core/helpers/AnimatorUtility.h"
#include "core/helpers/CfgTableDataChecker.h"
#include "core/helpers/DateTimeUtility.h"
#include "core/helpers/DescribeCurves.h"
#include "core/helpers/EngineExtension.h"
#include "core/helpers/LayerExtension.h"
#include "core/helpers/RandomUtility.h"
#include "core/helpers/RaycastHitPool.h"
#include "core/helpers/Utility.h"
#include "engine/data/Read.h"
#include "engine/loop/WallClock.h"
#include "support/GameWorld.h"

namespace Ashvane {
namespace {

class HelpersTest : public testing::Test {
protected:
    // Gives 0 when nothing is chosen, so the pools here use other IDs. The pool is a parameter by
    // value and lives until the chosen entry has been read.
    int Draw(std::vector<RandomWeightObject> pool, double draw) {
        m_World.Draws({draw});
        const RandomWeightObject* const chosen = RandomUtility::WeightRandom(pool);
        return chosen != nullptr ? chosen->ID : 0;
    }

    GameWorld m_World;
};

TEST_F(HelpersTest, AWeightedDrawCountsInWholeUnits) {
    const std::vector<RandomWeightObject> pool{{1, 10}, {2, 0}, {3, 30}};
    // The weights add up to 40. A draw of 0.249 gives 9.96, cut to 9 and still below 10, so the
    // first entry wins; 0.25 gives 10 and passes over the entry of weight 0 to the third. A draw
    // of 1.0 lies beyond the last entry and chooses none.
    for (const auto& [draw, expected] : {std::pair(0.0, 1), {0.249, 1}, {0.25, 3}, {0.99, 3}, {1.0, 0}}) {
        EXPECT_EQ(Draw(pool, draw), expected) << draw;
    }
    // The total is 1, and 0.9 of it is cut to 0, so the first entry wins although its share ends
    // at 0.5.
    EXPECT_EQ(Draw({{1, 0.5f}, {2, 0.5f}}, 0.9), 1);
    EXPECT_EQ(Draw({{7, 0}}, 0.5), 7);
    EXPECT_EQ(Draw({}, 0.5), 0);
    EXPECT_EQ(Draw({{1, 50000}, {2, 50000}}, 0.75), 2);  // products that exceed 32 bits
}

TEST_F(HelpersTest, AnIndexIsDrawnByPercentages) {
    const float weights[] = {1, 1, 2};  // the limits are 25, 50 and 100 percent
    // Index 1 is drawn at both of its limits, 0.25 and 0.5, and a draw of 1.0 still gives the last
    // index.
    for (const auto& [draw, expected] : {std::pair(0.1, 0), {0.25, 1}, {0.3, 1}, {0.5, 1}, {0.6, 2}, {1.0, 2}}) {
        m_World.Draws({draw});
        EXPECT_EQ(Utility::RandomByProbability(weights), expected) << draw;
    }
    const float nothing[] = {0, 0};
    EXPECT_EQ(Utility::RandomByProbability(nothing), 0);
    // An empty list gives 0 as well, so a caller must check for it before using the index.
    EXPECT_EQ(Utility::RandomByProbability({}), 0);
}

TEST_F(HelpersTest, CurvesRunBetweenTheirValuesAndEaseUnlessAuthored) {
    Engine::Faults faults;
    FloatCurve curve;
    Engine::Read(Engine::Json::Parse(R"({ "Start": 2, "End": 4 })", "", faults), curve, faults);
    EXPECT_EQ(curve.Evaluate(0.5f), 3);
    // A straight line would give 2.2 here; the easing starts more slowly.
    EXPECT_LT(curve.Evaluate(0.1f), 2.1f);
    // Reads into the same curve, which keeps its Start and End. The authored shape is 1
    // throughout, so the value is End at once.
    Engine::Read(Engine::Json::Parse(R"({ "Curve": [[0, 1], [1, 1]] })", "", faults), curve, faults);
    EXPECT_EQ(curve.Evaluate(0.1f), 4);

    Float2Curve still;  // a constant curve is written as its value
    Engine::Read(Engine::Json::Parse("[1, 2]", "", faults), still, faults);
    EXPECT_EQ(still.Evaluate(0.7f), (Engine::Vector2{1, 2}));
    EXPECT_FALSE(faults) << faults.Text();
}

TEST_F(HelpersTest, TheGroundIsSeenFromAbove) {
    // A positive angle turns clockwise as seen from above.
    EXPECT_EQ(EngineExtension::Rotation({1, 0}, 90), (Engine::Vector2{0, -1}));
    EXPECT_EQ(EngineExtension::ToVector2({1, 2, 3}), (Engine::Vector2{1, 3}));
    // A looping state keeps just the fraction of its current round, while one that does not loop
    // keeps its full count.
    EXPECT_FLOAT_EQ(EngineExtension::GetNormalizedTime({.NormalizedTime = 2.25f, .Loop = true}), 0.25f);
    EXPECT_FLOAT_EQ(EngineExtension::GetNormalizedTime({.NormalizedTime = 2.25f}), 2.25f);
}

TEST_F(HelpersTest, TablesSayNoValueInTwoWays) {
    // For a single number -1 means no value and 0 is valid. For a list, an empty one or a lone 0
    // means no value, but two zeros count as content.
    EXPECT_TRUE(CfgTableDataChecker::IsIntValid(0) && !CfgTableDataChecker::IsIntValid(-1));
    for (const auto& [list, valid] :
         {std::pair(std::vector<int>{}, false), {{0}, false}, {{0, 0}, true}, {{5}, true}}) {
        EXPECT_EQ(CfgTableDataChecker::IsIntListValid(list), valid);
    }
}

TEST_F(HelpersTest, ALayerIsSetOnAWholeTree) {
    Engine::SceneObject& root = Engine::CreateObject("Root");
    Engine::SceneObject& child = Engine::CreateObject("Child");
    Engine::SceneObject& last = Engine::CreateObject("Last");
    child.GetTransform().SetParent(&root.GetTransform());
    last.GetTransform().SetParent(&child.GetTransform());
    LayerExtension::SetLayer(&root, LayerDefine::Monster());
    // A null object is accepted; the cast selects the overload.
    LayerExtension::SetLayer(static_cast<Engine::SceneObject*>(nullptr), LayerDefine::Monster());
    EXPECT_EQ(last.Layer, 3);
    EXPECT_EQ(LayerDefine::Monster().Mask, 8);
    EXPECT_EQ(LayerDefine("Nowhere").Index, -1);
    // An unknown name does not give an empty mask: its index of -1 ends up as bit 31.
    EXPECT_EQ(unsigned(LayerDefine("Nowhere").Mask), 1u << 31);
}

TEST_F(HelpersTest, EachQueryGetsAClearedBufferOfItsOwn) {
    auto first = RaycastHitPool::TinyRaycastHit();
    const auto second = RaycastHitPool::TinyRaycastHit();
    EXPECT_NE(first.data(), second.data());
    first[2].Distance = 7;
    const Engine::Hit* const place = first.data();
    // The buffer is given back by moving it, and the next query of that size gets the same memory
    // with the old distance wiped.
    ArrayPoolRelease::Release(std::move(first));
    first = RaycastHitPool::TinyRaycastHit();
    EXPECT_EQ(first.data(), place);
    EXPECT_EQ(first[2].Distance, 0);
    EXPECT_EQ(RaycastHitPool::LargeOverlay().size(), 32u);
}

TEST_F(HelpersTest, AStoredStampComesBackAsTheLocalDate) {
    struct SummerTime : Engine::WallClock {  // the clocks have moved forward by an hour since 1970
        std::int64_t UtcMilliseconds() override { return 1'721'000'000'500; }
        std::int64_t MonotonicMilliseconds() override { return 0; }
        // Gives 120 minutes for the present and 60 for the moment 0, so a mix-up of the two shows.
        int OffsetMinutes(std::int64_t utc) override { return utc > 0 ? 120 : 60; }
        std::string ZoneName() override { return "CEST"; }
    } clock;
    Engine::WallClock::Use(clock);
    // The stamp is UTC plus the 60 minutes that applied in 1970, not the present 120.
    EXPECT_EQ(DateTimeUtility::GetTimeStampMilliseconds(), 1'721'003'600'500);
    // In UTC it is 23:33:20 on 14 July. The present offset of two hours must come out in the end,
    // which gives 1:33:20 on the next day.
    EXPECT_EQ(DateTimeUtility::GetDateTime(DateTimeUtility::GetTimeStamp()), (DateTime{2024, 7, 15, 1, 33, 20}));
}

}  // namespace
}  // namespace Ashvane
