/*
 * Sorts by price and weight as one pair, so weight counts only between equal prices: 2.0 with
 * weight 1 goes before 1.5 with weight 9.
 */
#include "plugins/ads/AdDispatcher.h"

#include <algorithm>
#include <utility>

#include "plugins/ads/AdsUnitDefine.h"

namespace Plexor {

void AdDispatcher::SortAdUnits(Units& units) {
    std::ranges::sort(units, std::greater(),
                      [](const auto& unit) { return std::pair(unit->m_EcpmFloor, unit->m_Weight); });
}

std::shared_ptr<AdsUnitDefine> AdDispatcher::PickAdsUnitDefine(Units& units, bool removeOriginAdsUnit) {
    if (units.empty()) return nullptr;
    SortAdUnits(units);
    std::shared_ptr<AdsUnitDefine> first = units.front();
    // `first` shares ownership, so the unit outlives its removal.
    if (removeOriginAdsUnit) units.erase(units.begin());
    return first;
}

}  // namespace Plexor
