/*
 * Ties the shared button monitor to the offerwall. The static Bind adds this component through
 * BindTo, which refuses a button that already has one, and Report sends the should-display event
 * when the base class finds a new offer.
 */
#include "plugins/monitors/AdOfferWallPlacementMonitor.h"

#include "engine/data/Kinds.h"
#include "engine/scene/SceneObject.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/services/analytics/BIManager.h"
#include "plugins/monitors/DescribeAdButtonMonitor.h"

DESCRIBE(Halvexkit::AdOfferWallPlacementMonitor, (Halvexkit::AdButtonMonitor));

namespace Ashvane {

using Halvexkit::AdOfferWallPlacementMonitor;
CONTENT_KIND(Engine::Component, AdOfferWallPlacementMonitor);

}  // namespace Ashvane

namespace Halvexkit {

using Network::API::Protocol::BiEventCommon;

void AdOfferWallPlacementMonitor::Bind(Engine::SceneObject& button, const std::string& placement, CustomCheck check) {
    // The template argument is the type looked for and added, so a rewarded video monitor on the
    // same button does not block this one.
    BindTo<AdOfferWallPlacementMonitor>(button, placement, std::move(check));
}

void AdOfferWallPlacementMonitor::Report() const {
    BIManager::Instance().SendCommonMonetizationAdEvent(
        BiEventCommon::COMMON_MONETIZATION_EVENT_OFFERWALL_AD_SHOULD_DISPLAY, placementId,
        BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_NONE, {});
    DebugUtil::Log("曝光检测 offerwall广告位：{0} 曝光一次", placementId);
}

}  // namespace Halvexkit
