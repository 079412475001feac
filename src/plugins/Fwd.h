#pragma once

#include "kit/services/Fwd.h"

namespace Halvexkit {

class AdLogicManager;
class AdLogicModel;
class AdPlacementMonitor;
class ConfigManager;
class RewardAdConfigManager;
enum class InterstitialEnumeration;
enum class RewardedVideoPositionEnum;
struct RewardAdTables;

}  // namespace Halvexkit

namespace Plexor {

class AdsEventDispatcher;
class AdsPlayer;
class AdsUnitDefine;

}  // namespace Plexor
