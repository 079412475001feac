#pragma once

#include <memory>
#include <vector>

#include "plugins/Fwd.h"

// The order of loaded units: the dearest first, and among equals that of the network with the greater weight.
namespace Plexor::AdDispatcher {

using Units = std::vector<std::shared_ptr<AdsUnitDefine>>;

void SortAdUnits(Units& units);
// Sorts the list. None when it is empty.
std::shared_ptr<AdsUnitDefine> PickAdsUnitDefine(Units& units, bool removeOriginAdsUnit);

}  // namespace Plexor::AdDispatcher
