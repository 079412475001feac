#pragma once

#include <optional>
#include <set>

#include "data/rows/Enumerations.h"
#include "data/rows/GodWishAlgorithm.h"
#include "data/rows/IntensifyAlgorithm.h"

namespace Ashvane::WishWeights {

// The weighted draws behind an offer of wishes.
Tables::WishType GetMainOrMinorWishType(const Tables::GodWishAlgorithm& algorithm, bool isFull);
int GetWishQualityRandomly(const Tables::GodWishAlgorithm& algorithm);  // 1 to 4
std::optional<Tables::WishSlot> GetSlotRandomly(const Tables::GodWishAlgorithm& algorithm,
                                                const std::set<Tables::WishSlot>& slots);
bool IsGenEmptySlot(const Tables::GodWishAlgorithm& algorithm);  // true: offer a wish for an empty slot
std::optional<int> GetMinorWishLayer(const Tables::GodWishAlgorithm& algorithm, const std::set<int>& layers);
bool IsBefall(const Tables::GodWishAlgorithm& algorithm);
Tables::WishType GetIntensifyWishType(const Tables::IntensifyAlgorithm& algorithm, int pick);  // pick: 1 to 3

}  // namespace Ashvane::WishWeights
