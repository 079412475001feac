#include "plugins/analytics/FirebasePlugin.h"

#include "engine/device/AnalyticsSuite.h"
#include "engine/scene/Objects.h"
#include "kit/services/remote/RemoteValues.h"
#include "plugins/analytics/CrashlyticsInit.h"

namespace Plexor {

void FirebasePlugin::Initialize() {
    m_PluginDefine = {"", "FireBase", "1.0"};
    Halvexkit::FirebaseState::Instance().Values = nullptr;
    Ashvane::Engine::SceneObject& object = Ashvane::Engine::CreateObject("CrashlyticsInitializer");
    Ashvane::Engine::Persist(object);
    object.Add<CrashlyticsInit>();
}

void FirebasePlugin::TrackEvent(const std::string& eventId, std::int64_t, const std::string& information) {
    if (!Halvexkit::FirebaseState::Instance().Initialized()) return;
    Ashvane::Engine::AnalyticsSuite::Current().LogEvent(eventId, information);
}

}  // namespace Plexor
