#pragma once

#include "engine/scene/Component.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// A component for an object of a scene. It does nothing: the services are created at their first use.
class SDKManager : public Engine::Component {};

}  // namespace Halvexkit
