#pragma once

#include <memory>
#include <vector>

#include "plugins/Fwd.h"

// Which of the loaded units comes next: the dearest, and among equals that of the heavier network.
namespace Plexor::AdDispatcher {

using Units = std::vector<std::shared_ptr<AdsUnitDefine>>;

void SortAdUnits(Units& units);
std::shared_ptr<AdsUnitDefine> PickAdsUnitDefine(Units& units, bool removeOriginAdsUnit);  // sorts them; may be none

}  // namespace Plexor::AdDispatcher
