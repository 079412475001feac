#pragma once

#include <string>

#include "engine/device/AnalyticsSuite.h"
#include "engine/scene/Component.h"

namespace Plexor {

// Makes the analytics suite ready: checks it, listens to it, and tells it who plays. Messages are set up only once the
// app has been opened often enough: see `FirebaseMessageSettings`.
class CrashlyticsInit : public Ashvane::Engine::Component {
protected:
    void OnStart() override;
    void OnFrame() override;

private:
    static bool CountOpening();  // whether messages are due
    void OnChecked(const std::string& status, bool needInitMessaging);
    void OnTokenReceived(const std::string& token);
    void OnMessageReceived(const std::string& sender);
    void OnLinkReceived(const Ashvane::Engine::AnalyticsSuite::Link& link);

    bool m_UserIdSet = false;
};

}  // namespace Plexor
