#pragma once

namespace Ashvane::Engine {

class DebugWindows;

}  // namespace Ashvane::Engine
