/*
 * Checks that the weighted draws of wishes read the right weights and cut the range of random
 * numbers in the right places. A helper raises the random number percent by percent until the
 * result of a draw changes, which gives the share of the first result. The test compares that
 * share with the weight in the rules, and tries the four qualities at chosen numbers, as they have
 * more than one border.
 */
#include "levels/run/WishWeights.h"

#include <gtest/gtest.h>

#include "support/GameWorld.h"

namespace Ashvane {
namespace {

using Tables::WishSlot;
using Tables::WishType;

TEST(WishWeights, EachDrawFollowsItsOwnWeights) {
    GameWorld world;
    // The first weights of the groups measured by share differ from one another, so a draw that
    // reads the weights of another group gives a wrong share.
    const Tables::GodWishAlgorithm rules{.NotFullMainWishRandomWeight = 20,
                                         .NotFullMinorWishRandomWeight = 80,
                                         .FullMainWishRandomWeight = 60,
                                         .FullMinorWishRandomWeight = 40,
                                         .FirstLayerMinorRandomWeight = 30,
                                         .SecondLayerMinorRandomWeight = 70,
                                         .EmptySlotRandomWeight = 40,
                                         .NotEmptySlotRandomWeight = 60,
                                         .WhiteQualityRandomWeight = 10,
                                         .BlueQualityRandomWeight = 20,
                                         .PurpleQualityRandomWeight = 30,
                                         .OrangeQualityRandomWeight = 40,
                                         .NormalAttackRandomWeight = 50,
                                         .SpecialAttackRandomWeight = 30,
                                         .DashRandomWeight = 20,
                                         .BefallRandomWeight = 70,
                                         .OtherMinorRandomWeight = 30};
    const Tables::IntensifyAlgorithm rises{.FirstTimeMainRandomWeight = 20,
                                           .FirstTimeMinorRandomWeight = 80,
                                           .SecondTimeMainRandomWeight = 40,
                                           .SecondTimeMinorRandomWeight = 60,
                                           .ThirdTimeMainRandomWeight = 60,
                                           .ThirdTimeMinorRandomWeight = 40};
    const std::set slots{WishSlot::NormalAttack, WishSlot::SpecialAttack, WishSlot::Dash};
    // The lowest random number, in percent, that no longer gives the first result.
    const auto share = [&](auto draw) {
        int percent = 0;
        world.Draws({0});
        const auto first = draw();
        // The added half percent keeps the number off the borders. With weights 20 and 80, percent
        // 19 draws at 0.195 and still gives the first result, while 20 draws at 0.205, gives the
        // second and ends the loop.
        do world.Draws({++percent / 100.0 + 0.005});
        while (percent < 99 && draw() == first);
        return percent;
    };
    // False takes the weights for main slots that are not full, 20 to 80, and true those for full
    // ones, 60 to 40.
    EXPECT_EQ(share([&] { return WishWeights::GetMainOrMinorWishType(rules, false); }), 20);
    EXPECT_EQ(share([&] { return WishWeights::GetMainOrMinorWishType(rules, true); }), 60);
    EXPECT_EQ(share([&] { return WishWeights::GetMinorWishLayer(rules, {1, 2}); }), 30);
    EXPECT_EQ(share([&] { return WishWeights::IsGenEmptySlot(rules); }), 40);
    EXPECT_EQ(share([&] { return WishWeights::GetSlotRandomly(rules, slots); }), 50);
    EXPECT_EQ(share([&] { return WishWeights::IsBefall(rules); }), 70);
    for (const int pick : {1, 2, 3}) {
        // The first weights of the three picks are 20, 40 and 60, which is 20 times the pick.
        EXPECT_EQ(share([&] { return WishWeights::GetIntensifyWishType(rises, pick); }), 20 * pick);
    }
    // Weights of 10, 20, 30 and 40 put the borders at 0.1, 0.3 and 0.6: 0.2 gives quality 2, 0.5
    // gives 3, and 0.65 and 0.95 both give 4.
    for (const auto& [draw, quality] : {std::pair(0.05, 1), {0.2, 2}, {0.5, 3}, {0.65, 4}, {0.95, 4}}) {
        world.Draws({draw});
        EXPECT_EQ(WishWeights::GetWishQualityRandomly(rules), quality) << draw;
    }
}

}  // namespace
}  // namespace Ashvane
