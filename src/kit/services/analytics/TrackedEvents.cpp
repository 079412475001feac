#include "kit/services/analytics/TrackedEvents.h"

#include "kit/runtime/settings/ConfigurationController.h"
#include "kit/services/analytics/BIManager.h"

namespace Halvexkit {

namespace {

constexpr const char* Tracked[] = {"GAME_EVENT_FTE_CARD_PACK_HIGHLIGHT_BUY",
                                   "GAME_EVENT_FTE_CARD_MAIN_HIGHLIGHT_MAP",
                                   "GAME_EVENT_FTE_TAP_SHOP_TAB_BOOST",
                                   "GAME_EVENT_FTE_POP_BUY_BOOST_TUTORIAL",
                                   "GAME_EVENT_FTE_TAP_USE_CAKE",
                                   "GAME_EVENT_FTE_UNLOCK_MAP_START",
                                   "GAME_EVENT_FTE_UNLOCK_MAP_TAP_BOX",
                                   "GAME_EVENT_FTE_UNLOCK_MAP_HIGHLIGHT_BUILDING",
                                   "GAME_EVENT_FTE_UNLOCK_MAP_TAP_BUILDING",
                                   "GAME_EVENT_COMPLETE_TUTORIAL_16_1",
                                   "GAME_EVENT_POP_DOUBLE_PRICE_TUTORIAL",
                                   "GAME_EVENT_POP_INSTANT_COOK_TUTORIAL",
                                   "GAME_EVENT_COMPLETE_TUTORIAL_5_1",
                                   "GAME_EVENT_FTE_CARD_PACK_TAP_BUY",
                                   "GAME_EVENT_FTE_COMBO_END_8_1",
                                   "GAME_EVENT_FTE_POP_AUTO_USE_CANDY",
                                   "GAME_EVENT_FTE_TAP_OPEN_SHOP",
                                   "GAME_EVENT_FTE_TAP_TIER2_11_2",
                                   "GAME_EVENT_FTE_COMPLETE_LEVEL_20_1",
                                   "GAME_EVENT_FTE_COMPLETE_LEVEL_50_1",
                                   "GAME_EVENT_FTE_COMPLETE_LEVEL_90_1",
                                   "GAME_EVENT_FTE_COMPLETE_LEVEL_120_1",
                                   "GAME_EVENT_FTE_COMPLETE_LEVEL_150_1",
                                   "GAME_EVENT_FTE_COMPLETE_LEVEL_200_1"};

}  // namespace

void AddTrackedEvents() {
    const std::vector<std::string>& tokens = ConfigurationController::Instance().AdjustEventTokens;
    for (std::size_t i = 0; i < std::size(Tracked); ++i) {
        const std::string token = i < tokens.size() ? tokens[i] : std::string();
        BIManager::Instance().AddThirdPartyTrackingConfig(Tracked[i], {Tracked[i], true, true, token});
    }
}

}  // namespace Halvexkit
