#pragma once

#include "kit/services/Fwd.h"

namespace Halvexkit {

class AdLogicModel;
class ConfigManager;
class RewardAdConfigManager;
enum class InterstitialEnumeration;
enum class RewardedVideoPositionEnum;
struct RewardAdTables;

}  // namespace Halvexkit

namespace Plexor {

class AdsEventDispatcher;
class AdsUnitDefine;

}  // namespace Plexor
