#pragma once

#include <string>

#include "engine/base/PerWorld.h"
#include "engine/base/Tracked.h"

namespace Plexor {

// Raises an event of the kit for each link that opens the app.
class DeepLinkPlugin : public Ashvane::Engine::Tracked {
public:
    static DeepLinkPlugin& Instance() { return Ashvane::Engine::PerWorld<DeepLinkPlugin>(); }
    void Init();

private:
    void Instance_LinkActivated(const std::string& address, const std::string& query);
};

}  // namespace Plexor
