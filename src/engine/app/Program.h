#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// The options of the command line.
struct Options {
    bool Headless = false;
    bool Network = false;  // uses the network also without a window, and in trials
    bool CheckContent = false;
    bool TraceStart = false;
    std::optional<int> Frames;   // ends the program after this many frames
    std::optional<int> Measure;  // draws this many frames and prints how long they took
    std::string Scene;           // opened instead of the game's own first scene
    // Of the random numbers. Without it each start by a player has another one.
    std::optional<std::uint64_t> Seed;
    std::string DataFolder;     // folder of saves and settings; "" for the platform's usual one
    bool SavesNothing = false;  // a trial: what the player has saved is read, but stays as it is
    bool FullPicture = false;   // full picture quality also without a graphics processor
    std::string Screenshot;     // path for a PNG of the last frame
    std::string Film;           // path for a PNG with every `FilmStep`-th frame from `FilmFrom` on
    int FilmFrom = 0, FilmStep = 1;
    bool PlaysItself = false;     // without a player: the game also runs behind other windows, without the network
    std::string Input;            // path of a file of keys and touches: see `InputScript`
    std::optional<Vector2> Size;  // of the window or picture, in pixels
    std::string Content;          // folder of the authored files
    std::function<bool()> Begin;  // called before the first frame; false, after logging the reason, ends the program
};

// Runs the program from start to end. Returns the exit code of the process. An error that ends the run is told after
// the last saves.
//
// Another game changes what is this game's own: the title of the window (`PlayerDevices`), the name of the data folder
// (`DataFolder`), and where its delivered and generated assets are (`ASHVANE_BUILT_CONTENT`).
int RunProgram(const Options& options, const std::vector<void (*)()>& gameFolders);

}  // namespace Ashvane::Engine
