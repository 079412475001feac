/*
 * Names ad and plug-in types for headers that need only pointers or references to them.
 */
#pragma once

#include "kit/services/Fwd.h"

namespace Halvexkit {

class AdLogicManager;
class AdLogicModel;
class AdPlacementMonitor;
class ConfigManager;
class RewardAdConfigManager;
// Declared this way, both enums have int as their underlying type, and their definitions must
// agree.
enum class InterstitialEnumeration;
enum class RewardedVideoPositionEnum;
struct RewardAdTables;

}  // namespace Halvexkit

namespace Plexor {

class AdConfig;
class AdsEventDispatcher;
class AdsManager;
class AdsPlayer;
class AdsUnitDefine;
class IAdsProvider;
class MaxPlugin;
class PluginsInfoManager;
class SimulatedAds;
struct AdsPluginInfoBase;
struct KVPair;

}  // namespace Plexor
