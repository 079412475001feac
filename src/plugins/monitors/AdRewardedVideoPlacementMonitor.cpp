/*
 * Decides when a button offers a rewarded video and reports it. The base class asks MayOffer after
 * its own button checks; the position on the screen is tested first, with the camera set by
 * BindUICamera, and then the video rules of AdLogicManager.
 */
#include "plugins/monitors/AdRewardedVideoPlacementMonitor.h"

#include "engine/data/Kinds.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/services/analytics/BIManager.h"
#include "plugins/monitors/DescribeAdButtonMonitor.h"
#include "plugins/rules/AdLogicManager.h"

DESCRIBE(Halvexkit::AdRewardedVideoPlacementMonitor, (Halvexkit::AdButtonMonitor));

namespace Ashvane {

using Halvexkit::AdRewardedVideoPlacementMonitor;
CONTENT_KIND(Engine::Component, AdRewardedVideoPlacementMonitor);

}  // namespace Ashvane

namespace Halvexkit {

using Network::API::Protocol::BiEventCommon;

namespace {

// Kept per world and not in each monitor, so one BindUICamera call serves them all.
struct ButtonCamera {
    Engine::Ref<Engine::Camera> Shows;
};

}  // namespace

void AdRewardedVideoPlacementMonitor::Bind(Engine::SceneObject& button, const std::string& placement,
                                           CustomCheck check) {
    BindTo<AdRewardedVideoPlacementMonitor>(button, placement, std::move(check));
}

void AdRewardedVideoPlacementMonitor::BindUICamera(Engine::Camera* camera) {
    Engine::PerWorld<ButtonCamera>().Shows = camera;
}

bool AdRewardedVideoPlacementMonitor::MayOffer() const {
    // False keeps these refusals out of the analytics: the question is repeated up to ten times a
    // second while the button is usable.
    return InsideScree() && AdLogicManager::Instance().ShouldShowRV(placementId, false);
}

bool AdRewardedVideoPlacementMonitor::InsideScree() const {
    const Engine::Camera* const camera = Engine::PerWorld<ButtonCamera>().Shows.Get();
    if (camera == nullptr) return false;
    const Engine::Vector3 point = camera->WorldToScreen(GetTransform().Position());
    // The bounds are strict: on a screen 1080 wide, x = 0 and x = 1080 both count as outside. Only
    // the position of the button is tested, not its size.
    return point.x > 0 && point.y > 0 && point.x < float(Engine::Screen::Width()) &&
           point.y < float(Engine::Screen::Height());
}

void AdRewardedVideoPlacementMonitor::Report() const {
    BIManager::Instance().SendCommonMonetizationAdEvent(
        BiEventCommon::COMMON_MONETIZATION_EVENT_REWARD_VIDEO_SHOULD_DISPLAY, placementId,
        BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_NONE, {});
    DebugUtil::Log("曝光检测 激励广告位：{0} 曝光一次", placementId);
}

}  // namespace Halvexkit
