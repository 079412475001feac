#pragma once

#include <optional>

#include "engine/app/DataFolder.h"

namespace Ashvane::Engine {

// The end of the program: `PerWorld<Ending>()`. Whatever ends the game, it first saves, then leaves, and waits for
// nothing that belongs to the screen.
class Ending {
public:
    std::optional<DataFolder> Data;  // outlives the rest of the world, which saves until its end

    // Whether the program has to end soon, since the system asks for it or there is no screen any longer.
    static bool IsForced();
    // Saves and ends the process at once: without waiting for other threads, and without destroying what they may use.
    [[noreturn]] void Leave();
};

}  // namespace Ashvane::Engine
