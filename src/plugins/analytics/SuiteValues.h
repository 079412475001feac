#pragma once

#include "engine/base/Tracked.h"
#include "kit/services/remote/RemoteValues.h"

namespace Plexor {

// The analytics suite's values from afar, as the kit's services ask for them.
class SuiteValues : public Halvexkit::IRemoteValues, public Ashvane::Engine::Tracked {
public:
    std::string Text(const std::string& key) override;
    bool Flag(const std::string& key) override;
    void Fetch(float cacheSeconds, Ashvane::Engine::Listener<const Halvexkit::RemoteFetch&> ended) override;
    void Activate() override;
    void LogEvent(const std::string& name) override;
};

}  // namespace Plexor
