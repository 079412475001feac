/*
 * Creates the scene object whose component starts the analytics suite, and passes events to the
 * suite once there is one.
 */
#include "plugins/analytics/FirebasePlugin.h"

#include "engine/scene/Objects.h"
#include "kit/services/remote/FirebaseState.h"
#include "plugins/analytics/CrashlyticsInit.h"

namespace Plexor {

void FirebasePlugin::Initialize() {
    m_PluginDefine = {"", Constants::FireBase, "1.0"};
    // Reset before the component exists; CrashlyticsInit sets it again when its check has
    // succeeded.
    Halvexkit::FirebaseState::Instance().Initialized = false;
    Ashvane::Engine::SceneObject& object = Ashvane::Engine::CreateObject("CrashlyticsInitializer");
    Ashvane::Engine::Persist(object);
    object.Add<CrashlyticsInit>();
}

void FirebasePlugin::TrackEvent(const std::string& eventId, std::int64_t, const std::string& information) {
    if (auto* const suite = Halvexkit::FirebaseState::Suite()) suite->LogEvent(eventId, information);
}

}  // namespace Plexor
