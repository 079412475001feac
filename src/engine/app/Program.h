#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// What the command line asks for.
struct Options {
    bool Headless = false;
    bool Network = false;  // without a window too
    bool CheckContent = false;
    bool TraceStart = false;
    std::optional<int> Frames;   // then the program ends
    std::optional<int> Measure;  // draws so many frames and prints what they cost
    std::string Scene;           // instead of the game's own start
    std::optional<std::uint64_t> Seed;
    std::string DataFolder;    // saves and settings; the platform's own folder when empty
    bool FullPicture = false;  // as with a graphics processor, however slow that is
    std::string Screenshot;    // a PNG of the last frame
    std::string Film;          // a PNG with every `FilmStep`-th frame from `FilmFrom` on
    int FilmFrom = 0, FilmStep = 2;
    std::string Input;            // a file of keys and touches: see `InputScript`
    std::optional<Vector2> Size;  // of the window or picture, in pixels
    std::string Content;          // where the authored files are
    std::function<bool()> Begin;  // the caller's part, before the first frame; false: it can't, which is logged
};

// One run of the program, from the first folder to the last frame. Returns the process's exit code.
int RunProgram(const Options& options, const std::vector<void (*)()>& gameFolders);

}  // namespace Ashvane::Engine
