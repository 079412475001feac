#pragma once

#include "engine/base/PerWorld.h"
#include "engine/device/AnalyticsSuite.h"
#include "kit/services/Fwd.h"

namespace Halvexkit {

// Whether the analytics suite is ready. Until then nobody asks it for anything.
struct FirebaseState {
    bool Initialized = false;

    static FirebaseState& Instance() { return Engine::PerWorld<FirebaseState>(); }
    static Engine::AnalyticsSuite* Suite() {  // none until then
        return Instance().Initialized ? &Engine::AnalyticsSuite::Current() : nullptr;
    }
};

}  // namespace Halvexkit
