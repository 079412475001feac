#pragma once

#include <string>

#include "engine/base/Listener.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "kit/services/Fwd.h"

namespace Halvexkit {

// How a fetch of remote values ended.
struct RemoteFetch {
    enum class Status { Success, Failure, Pending };
    enum class Reason { Invalid, Throttled, Error };

    Status LastStatus = Status::Pending;
    Reason FailureReason = Reason::Invalid;
    std::string Time;  // of the fetch; when throttled, until when
};

// The remote-configuration service of the analytics suite. A value that it doesn't have is empty or false.
class IRemoteValues {
public:
    virtual ~IRemoteValues() = default;
    virtual std::string Text(const std::string& key) = 0;
    virtual bool Flag(const std::string& key) = 0;
    virtual void Fetch(float cacheSeconds, Engine::Listener<const RemoteFetch&> ended) = 0;
    virtual void Activate() = 0;                         // what was fetched is in force from now on
    virtual void LogEvent(const std::string& name) = 0;  // for the suite's analytics
};

// Whether the analytics suite is ready, and what it serves.
struct FirebaseState {
    static FirebaseState& Instance() { return Engine::PerWorld<FirebaseState>(); }

    bool Initialized() const { return bool(Values); }

    Engine::Ref<IRemoteValues> Values;  // none until it is ready
};

}  // namespace Halvexkit
