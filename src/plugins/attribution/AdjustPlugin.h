#pragma once

#include <optional>
#include <string>

#include "engine/base/Ref.h"
#include "engine/base/Tracked.h"
#include "engine/device/AttributionService.h"
#include "engine/scene/SceneObject.h"
#include "kit/services/plugins/SDK.h"
#include "plugins/settings/PluginsInfo.h"

namespace Plexor {

// The adapter of the attribution service.
class AdjustPlugin : public IAttributionProvider, public Ashvane::Engine::Tracked {
public:
    void Initialize() override;    // throws when the settings don't name the service
    static void InitCallback() {}  // for callers that tell when the service has started

    // `information` is a JSON object, whose members become parameters of the event. That of "purchase" also holds the
    // price.
    void TrackEvent(const std::string& eventId, std::int64_t secondsInUTC, const std::string& information) override;
    void TrackEventWithToken(const std::string& eventToken) override;
    void SetSessionParameter(const std::string& key, const std::string& value) override;
    void SetPartnerParameter(const std::string& key, const std::string& value) override;
    void SetPushToken(const std::string& token) override;
    std::string GetTrackeeID() override;
    std::string GetIdfa() override;
    std::string GetTrackerUrl(const std::string& name) override;
    std::string GetInviteCode() override { return m_InviteCode; }
    const Attribution* GetAdjustAttribution() override { return m_AttributionData ? &*m_AttributionData : nullptr; }

private:
    using Service = Ashvane::Engine::AttributionService;

    static void OnLogged(const std::string& line);
    static void OnReported(const Service::Report& report);
    static void OnDeferredLink(const std::string& link);
    void OnSourceChanged(const Service::Source& source);

    const AdjustConfigInfo* m_ConfigInfo = nullptr;
    Ashvane::Engine::Ref<Ashvane::Engine::SceneObject> m_Agent;  // receives the service's calls
    std::string m_InviteCode;
    std::optional<Attribution> m_AttributionData;  // none until the service has answered
};

}  // namespace Plexor
