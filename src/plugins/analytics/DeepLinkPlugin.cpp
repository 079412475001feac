/*
 * Passes the query of a link that opened the app to the kit as an event, keeps its raw text in the
 * settings and reports the link to analytics. Init has to be called once for this; a second call
 * would add the handler again.
 */
#include "plugins/analytics/DeepLinkPlugin.h"

#include "engine/device/AnalyticsSuite.h"
#include "engine/files/Settings.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/events/LinkEvents.h"
#include "kit/runtime/helpers/TextUtils.h"
#include "kit/services/analytics/BIManager.h"

namespace Plexor {

void DeepLinkPlugin::Init() {
    Ashvane::Engine::DeepLinks::Current().Activated.Add(
        Ashvane::Engine::Bind<&DeepLinkPlugin::Instance_LinkActivated>(*this));
}

void DeepLinkPlugin::Instance_LinkActivated(const std::string& address, const std::string& query) {
    using Halvexkit::Network::API::Protocol::BiEventCommon;
    // A link without a query has no effect at all: the text stored from an earlier link stays.
    if (query.empty()) return;
    Halvexkit::EventManager::Instance()
        .Trigger<Halvexkit::DeepLinkEvent>()
        .Data(Halvexkit::Utils::ParseQueryString(query))
        .Trigger();
    Ashvane::Engine::Settings::SetText("DeepLinkRawQueryString", query);
    Halvexkit::BIManager::Instance().SendCommonGameEvent(BiEventCommon::COMMON_GAME_EVENT_TYPE_DEEP_LINK,
                                                         {address, query});
}

}  // namespace Plexor
