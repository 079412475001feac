/*
 * Checks the random functions both with the default source of a new world and with a Script, which
 * replaces chance by a fixed list of draws.
 */
#include "engine/base/Random.h"

#include <gtest/gtest.h>

#include <limits>
#include <vector>

#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

namespace {

class Script : public RandomSource {
public:
    explicit Script(std::vector<double> draws) : m_Draws(std::move(draws)) {}
    // at() throws when the list is used up, so a surplus draw doesn't go unnoticed.
    double Next() override { return m_Draws.at(Used++); }

    std::size_t Used = 0;

private:
    std::vector<double> m_Draws;
};

TEST(Random, EachWorldDrawsTheSame) {
    std::vector<float> runs[2];
    for (auto& run : runs) {
        const WorldState world;
        for (int i = 0; i < 100; i++) run.push_back(Random::Float(0, 1));
    }
    EXPECT_EQ(runs[0], runs[1]);
    EXPECT_NE(runs[0][0], runs[0][1]);
}

TEST(Random, ReachesBothEndsOfFloatsAndNotTheEndOfInts) {
    const WorldState world;
    Script script({0, 1, 0, 1, 0.5, 0.9, 1});
    Random::Use(script);
    EXPECT_EQ(Random::Float(-2, 6), -2);
    EXPECT_EQ(Random::Float(-2, 6), 6);
    EXPECT_EQ(Random::Int(-2, 3), -2);
    // A draw of 1 would land on the excluded end 3, so it has to be held at 2.
    EXPECT_EQ(Random::Int(-2, 3), 2);
    // The width is 4294967295, too much for an int. Half of it, rounded down, is 2147483647, and
    // adding the minimum gives -1.
    EXPECT_EQ(Random::Int(std::numeric_limits<int>::min(), std::numeric_limits<int>::max()), -1);
    EXPECT_EQ(Random::Int(4, 4), 4);
    EXPECT_EQ(Random::Int(4, 1), 4);
    EXPECT_EQ(script.Used, 7u) << "one draw each, also for an empty range";
}

TEST(Random, SpreadsPointsEvenlyOverTheDisc) {
    const WorldState world;
    int inner = 0, upper = 0;
    for (int i = 0; i < 10000; i++) {
        const Vector2 point = Random::InDisc();
        ASSERT_LE(Length(point), 1.00001f);
        inner += Length(point) < 0.5f;
        upper += point.y > 0;
        ASSERT_NEAR(Length(Random::Rotation() * Vector3{0, 0, 1}), 1, 1e-5);
    }
    // Half the radius encloses a quarter of the area, hence 2500 of 10000 points. A radius drawn
    // evenly would put about 5000 there.
    EXPECT_NEAR(inner, 2500, 200);
    EXPECT_NEAR(upper, 5000, 250);
}

}  // namespace

}  // namespace Ashvane::Engine
