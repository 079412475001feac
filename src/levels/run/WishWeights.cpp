#include "levels/run/WishWeights.h"

#include <initializer_list>
#include <vector>

#include "core/helpers/RandomUtility.h"

namespace Ashvane::WishWeights {

namespace {

struct Choice {
    int ID, Weight;
};

// None when all weights are 0.
std::optional<int> DrawAmong(const std::vector<Choice>& choices, RandomDataType type = RandomDataType::None) {
    std::vector<RandomWeightObject> pool;
    for (const auto [id, weight] : choices) pool.push_back({id, float(weight)});
    const RandomWeightObject* const drawn = RandomUtility::WeightRandom(pool, type);
    return drawn != nullptr ? std::optional(drawn->ID) : std::nullopt;
}

Tables::WishType MainOrMinor(int mainWeight, int minorWeight) {
    constexpr int Main = int(Tables::WishType::Main), Minor = int(Tables::WishType::Minor);
    return Tables::WishType(DrawAmong({{Main, mainWeight}, {Minor, minorWeight}}).value_or(Minor));
}

}  // namespace

Tables::WishType GetMainOrMinorWishType(const Tables::GodWishAlgorithm& a, bool isFull) {
    return isFull ? MainOrMinor(a.FullMainWishRandomWeight, a.FullMinorWishRandomWeight)
                  : MainOrMinor(a.NotFullMainWishRandomWeight, a.NotFullMinorWishRandomWeight);
}

int GetWishQualityRandomly(const Tables::GodWishAlgorithm& a) {
    return DrawAmong({{1, a.WhiteQualityRandomWeight},
                      {2, a.BlueQualityRandomWeight},
                      {3, a.PurpleQualityRandomWeight},
                      {4, a.OrangeQualityRandomWeight}},
                     RandomDataType::GodWishQuality)
        .value_or(1);
}

std::optional<Tables::WishSlot> GetSlotRandomly(const Tables::GodWishAlgorithm& a,
                                                const std::set<Tables::WishSlot>& slots) {
    std::vector<Choice> choices;
    for (const Tables::WishSlot slot : slots) {
        const int weight = slot == Tables::WishSlot::NormalAttack    ? a.NormalAttackRandomWeight
                           : slot == Tables::WishSlot::SpecialAttack ? a.SpecialAttackRandomWeight
                           : slot == Tables::WishSlot::Dash          ? a.DashRandomWeight
                                                                     : 0;
        choices.push_back({int(slot), weight});
    }
    const std::optional<int> drawn = DrawAmong(choices);
    return drawn ? std::optional(Tables::WishSlot(*drawn)) : std::nullopt;
}

bool IsGenEmptySlot(const Tables::GodWishAlgorithm& a) {
    return DrawAmong({{0, a.EmptySlotRandomWeight}, {1, a.NotEmptySlotRandomWeight}}) == 0;
}

std::optional<int> GetMinorWishLayer(const Tables::GodWishAlgorithm& a, const std::set<int>& layers) {
    if (layers.size() == 1) return *layers.begin();
    std::vector<Choice> choices;
    for (const int layer : layers) {
        choices.push_back({layer, layer == 1   ? a.FirstLayerMinorRandomWeight
                                  : layer == 2 ? a.SecondLayerMinorRandomWeight
                                               : 0});
    }
    return DrawAmong(choices);
}

bool IsBefall(const Tables::GodWishAlgorithm& a) {
    return DrawAmong({{1, a.BefallRandomWeight}, {2, a.OtherMinorRandomWeight}}) == 1;
}

Tables::WishType GetIntensifyWishType(const Tables::IntensifyAlgorithm& a, int pick) {
    switch (pick) {
        case 1:
            return MainOrMinor(a.FirstTimeMainRandomWeight, a.FirstTimeMinorRandomWeight);
        case 2:
            return MainOrMinor(a.SecondTimeMainRandomWeight, a.SecondTimeMinorRandomWeight);
        case 3:
            return MainOrMinor(a.ThirdTimeMainRandomWeight, a.ThirdTimeMinorRandomWeight);
        default:
            return MainOrMinor(0, 0);
    }
}

}  // namespace Ashvane::WishWeights
