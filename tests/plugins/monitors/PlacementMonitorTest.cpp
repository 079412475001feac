#include <gtest/gtest.h>

#include "engine/render/Camera.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "kit/services/ServicesWorld.h"
#include "plugins/monitors/AdOfferWallPlacementMonitor.h"
#include "plugins/monitors/AdRewardedVideoPlacementMonitor.h"
#include "plugins/rules/AdLogicManager.h"

namespace Halvexkit {
namespace {

class PlacementMonitorTest : public testing::Test {
protected:
    PlacementMonitorTest() {
        m_Run.Start();
        Engine::Camera& camera = Engine::CreateObject("UICamera").Add<Engine::Camera>();
        camera.Orthographic = true;
        camera.GetTransform().SetPosition({0, 0, -100});
        AdRewardedVideoPlacementMonitor::BindUICamera(&camera);
        m_Panel.Add<Engine::Canvas>();
        m_Button.Add<Engine::Button>();
    }
    int SeenAfter(float seconds) {
        m_Run.World.Run(seconds);
        return m_Rules.ValidShouleTotalCnt;
    }

    KitRun<Engine::NoTransport> m_Run;
    AdLogicManager& m_Rules = AdLogicManager::Instance();  // the rules haven't started yet, so every video is allowed
    Engine::SceneObject& m_Panel = Engine::CreateWidget("Panel");
    Engine::SceneObject& m_Button = Engine::CreateWidget("Button", &m_Panel.GetTransform());
};

TEST_F(PlacementMonitorTest, AnOfferCountsEachTimeThatItComesBeforeThePlayer) {
    bool isWanted = true;
    AdRewardedVideoPlacementMonitor::Bind(m_Button, "E_Rebirth", [&] { return isWanted; });
    // The button has a monitor already, so this does nothing.
    AdRewardedVideoPlacementMonitor::Bind(m_Button, "E_Energy");
    EXPECT_EQ(m_Button.All<AdRewardedVideoPlacementMonitor>().size(), 1u);
    EXPECT_EQ(SeenAfter(1), 1);

    Engine::RectTransform& place = *Engine::RectTransform::Of(&m_Button.GetTransform());
    const std::pair<std::function<void()>, std::function<void()>> ways[] = {
        {[&] { m_Panel.SetActive(false); }, [&] { m_Panel.SetActive(true); }},
        {[&] { m_Button.Get<Engine::Button>()->Interactable = false; },
         [&] { m_Button.Get<Engine::Button>()->Interactable = true; }},
        {[&] { place.AnchoredPosition = {-960, 0}; }, [&] { place.AnchoredPosition = {-900, 0}; }},
        {[&] { isWanted = false; }, [&] { isWanted = true; }},
    };
    int seen = 1;
    for (const auto& [leave, comeBack] : ways) {
        leave();
        EXPECT_EQ(SeenAfter(0.5f), seen);
        comeBack();
        EXPECT_EQ(SeenAfter(0.5f), ++seen);
    }
    m_Rules.Init();  // the rules are in force now, and no video is loaded
    EXPECT_EQ(SeenAfter(0.5f), seen);
}

TEST_F(PlacementMonitorTest, TheOfferwallNeedsOnlyItsButton) {
    AdOfferWallPlacementMonitor::Bind(m_Button, "Shop");
    AdRewardedVideoPlacementMonitor::BindUICamera(nullptr);
    EXPECT_EQ(SeenAfter(0.5f), 1);
    AdRewardedVideoPlacementMonitor::Bind(m_Button, "E_Rebirth");
    EXPECT_EQ(SeenAfter(0.5f), 1);
}

}  // namespace
}  // namespace Halvexkit
