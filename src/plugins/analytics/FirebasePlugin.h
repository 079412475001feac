#pragma once

#include <string>

#include "engine/base/Tracked.h"
#include "kit/services/plugins/SDK.h"

namespace Plexor {

// Sends events to the analytics suite. Events that come before the suite is ready are dropped.
class FirebasePlugin : public IDataStatProvider, public Ashvane::Engine::Tracked {
public:
    void Initialize() override;
    void TrackEvent(const std::string& eventId, std::int64_t secondsInUTC, const std::string& information) override;
    std::string GetTrackeeID() override { return "firebase"; }
};

}  // namespace Plexor
