#pragma once

#include <string>

#include "engine/device/AnalyticsSuite.h"
#include "engine/scene/Component.h"
#include "kit/services/profile/PlayerNews.h"

namespace Plexor {

// Starts the analytics suite: checks it, subscribes to its events, and passes it the player's id. Push messages are set
// up only after a number of openings of the app: see `FirebaseMessageSettings`.
class CrashlyticsInit : public Ashvane::Engine::Component {
protected:
    void OnStart() override;
    void OnFrame() override;

private:
    static bool CountOpening();  // true: push messages are to be set up
    void OnChecked(const std::string& status, bool needInitMessaging);
    void OnTokenReceived(const std::string& token);
    void OnMessageReceived(const std::string& sender);
    void OnLinkReceived(const Ashvane::Engine::AnalyticsSuite::Link& link);

    Halvexkit::PlayerNews m_Player;
};

}  // namespace Plexor
