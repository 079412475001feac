#pragma once

#include "engine/scene/Component.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// Marks the object of a scene that stands for the kit. It does nothing by itself: the services make themselves.
class SDKManager : public Engine::Component {};

}  // namespace Halvexkit
