#pragma once

#include <memory>

namespace filament::backend {
class Platform;
}

namespace Ashvane::Engine {

// Filament's usual platform, but the connection that Filament opens on a thread of its own outlives the X server.
std::unique_ptr<filament::backend::Platform> MakeLastingPlatform();

}  // namespace Ashvane::Engine
