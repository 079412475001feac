#include <gtest/gtest.h>

#include <stdexcept>

#include "engine/base/Tracked.h"
#include "plugins/ads/AdUnit.h"
#include "plugins/ads/AdsEventDispatcher.h"

namespace Plexor {
namespace {

class Manager : public Ashvane::Engine::Tracked {
public:
    void OnLoaded(const AdsEventDispatcher::Unit& unit, const SDKError* error) {
        Heard += error != nullptr ? error->errmsg : unit->m_PluginName;
    }
    void OnWatched(const AdsEventDispatcher::Unit& unit) {
        Heard += unit->m_Need_Reward ? " earned" : " left";
        if (!unit->m_Need_Reward) throw std::runtime_error("nothing to give");
    }
    std::string Heard;
};

TEST(AdsEventsTest, ListenersHearInOrderUntilOneFails) {
    AdsEventDispatcher hub;
    const auto unit = std::make_shared<AdsUnitDefine>();
    hub.ProcessAdsClick(unit);  // without listeners
    Manager first, second;
    unit->m_PluginName = "MAX";
    hub.onAdsLoadFinish.Add(Ashvane::Engine::Bind<&Manager::OnLoaded>(first));
    const SDKError error{Constants::kErrorUnknown, 0, " failed"};
    hub.ProcessAdsLoaded(unit, nullptr);
    hub.ProcessAdsLoaded(unit, &error);
    hub.onAdsLoadFinish.Remove(Ashvane::Engine::Bind<&Manager::OnLoaded>(second));
    hub.onAdsLoadFinish.Remove(Ashvane::Engine::Bind<&Manager::OnLoaded>(first));
    hub.ProcessAdsLoaded(unit, nullptr);
    EXPECT_EQ(first.Heard, "MAX failed");

    hub.onAdsWatched.Add(Ashvane::Engine::Bind<&Manager::OnWatched>(first));
    hub.onAdsWatched.Add(Ashvane::Engine::Bind<&Manager::OnWatched>(second));
    unit->m_Need_Reward = true;
    hub.ProcessAdsWatched(unit);
    unit->m_Need_Reward = false;
    EXPECT_THROW(hub.ProcessAdsWatched(unit), std::runtime_error);
    EXPECT_EQ(first.Heard, "MAX failed earned left");
    EXPECT_EQ(second.Heard, " earned");
}

TEST(AdsEventsTest, AUnitKeepsItsFirstKey) {
    AdUnit unit;
    unit.m_AdsUnitDefine->m_PluginName = "MAX";
    EXPECT_EQ(unit.m_AdsUnitDefine->GetKey(), "@MAX");
    unit.m_AdsUnitDefine->m_PluginParam = "film";
    EXPECT_EQ(unit.m_AdsUnitDefine->GetKey(), "@MAX");
}

}  // namespace
}  // namespace Plexor
