#pragma once

#include "engine/base/PerWorld.h"
#include "engine/device/AnalyticsSuite.h"
#include "kit/services/Fwd.h"

namespace Halvexkit {

// Whether the analytics suite has started. It isn't used before.
struct FirebaseState {
    bool Initialized = false;

    static FirebaseState& Instance() { return Engine::PerWorld<FirebaseState>(); }
    static Engine::AnalyticsSuite* Suite() {  // none before the suite has started
        return Instance().Initialized ? &Engine::AnalyticsSuite::Current() : nullptr;
    }
};

}  // namespace Halvexkit
