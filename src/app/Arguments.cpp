/*
 * Turns the words of the command line into an Arguments value and prints the matching help. One
 * table, Known, drives both: ReadArguments looks up a word there, decides from the entry whether a
 * value follows, and lets the entry's Take store it. The first word or value that can't be used
 * ends the reading with a text in Mistake. After the loop come the rules between arguments, which
 * separate arena, run and scene.
 */
#include "app/Arguments.h"

#include <algorithm>
#include <array>
#include <string_view>
#include <utility>

#include <fmt/format.h>

#include "engine/base/WholeNumber.h"

namespace Ashvane {

namespace {

using Engine::Options;

// Accepts zero but no negative number, and writes to the target only on success, so a refused text
// leaves the earlier value in place.
template <class T> bool ReadNumber(std::string_view text, std::optional<T>& into) {
    const std::optional<T> value = Engine::WholeNumber<T>(text);
    if (!value || *value < T(0)) return false;
    into = value;
    return true;
}

bool ReadID(std::string_view text, int& into) {
    std::optional<int> id;
    if (!ReadNumber(text, id)) return false;
    into = *id;
    return true;
}

bool ReadSize(std::string_view text, std::optional<Engine::Vector2>& into) {
    const std::size_t cross = text.find('x');
    std::optional<int> width, height;
    // The order matters: both numbers must have been read before they are dereferenced. "1280x720"
    // splits at index 4 into 1280 and 720; "1280" has no cross and "0x720" has a side below 1, so
    // both are refused.
    if (cross == std::string_view::npos || !ReadNumber(text.substr(0, cross), width) ||
        !ReadNumber(text.substr(cross + 1), height) || *width < 1 || *height < 1 || *width > 8192 || *height > 8192) {
        return false;
    }
    into = Engine::Vector2{float(*width), float(*height)};
    return true;
}

// Reads "240", or "200-240" for a film of these frames, or "200-800/15" for every 15th of them.
bool ReadFrames(std::string_view text, Options& into) {
    // The step is cut off first, so that the rest reads like a text without one. "200-800/15" sets
    // FilmStep to 15 and leaves "200-800", which sets FilmFrom to 200 and Frames to 800.
    if (const std::size_t slash = text.find('/'); slash != std::string_view::npos) {
        std::optional<int> step;
        if (!ReadNumber(text.substr(slash + 1), step) || *step < 1) return false;
        into.FilmStep = *step;
        text = text.substr(0, slash);
    }
    const std::size_t dash = text.find('-');
    std::optional<int> first;
    // A single number sets just the end; FilmFrom stays as it was.
    if (dash == std::string_view::npos) return ReadNumber(text, into.Frames);
    if (!ReadNumber(text.substr(0, dash), first) || !ReadNumber(text.substr(dash + 1), into.Frames)) return false;
    into.FilmFrom = *first;
    // A span of one frame such as "200-200" is valid, while "300-200" is refused.
    return *into.Frames >= *first;
}

// Value isn't just text for the help: ReadArguments takes an empty one as a switch, one in square
// brackets as optional, and others as required. Take returns false to refuse the value.
struct Argument {
    std::string_view Name, Value, Help;  // `Value` describes the required value; it is empty for switches
    bool (*Take)(Arguments& all, std::string_view value);
};

// An entry added here is both understood and listed in the help. The lambdas must return true on
// success, which is why some end in a comma and true. For --bot the last assignment is Plays, so
// the result is true even when Strong becomes false. Entries with emplace_back add one item for
// each use, while the others overwrite the earlier value.
constexpr std::array Known{
    Argument{"--headless", "", "no window and no sound; frames run as fast as they can",
             [](Arguments& a, std::string_view) { return a.Options.Headless = true; }},
    Argument{"--network", "", "speak with the game's server also without a window, and with --scene, --room and --bot",
             [](Arguments& a, std::string_view) { return a.Options.Network = true; }},
    Argument{"--frames", "N", "end after N frames; A-B for a film of that span, A-B/15 for every 15th frame",
             [](Arguments& a, std::string_view value) { return ReadFrames(value, a.Options); }},
    Argument{"--scene", "NAME", "start in this scene of the catalogue; nothing is saved",
             [](Arguments& a, std::string_view value) { return a.Options.Scene = value, true; }},
    Argument{"--hero", "ID", "in the arena or a run: play this hero",
             [](Arguments& a, std::string_view value) { return ReadID(value, a.Arena.Hero); }},
    Argument{"--wish", "ID", "in the arena: own this wish and those that it needs; any number of times",
             [](Arguments& a, std::string_view value) { return ReadID(value, a.Arena.Wishes.emplace_back()); }},
    Argument{"--buff", "ID", "in the arena: have this buff all the time",
             [](Arguments& a, std::string_view value) { return ReadID(value, a.Arena.Buffs.emplace_back()); }},
    Argument{"--monster", "ID", "in the arena: fight this monster; any number of times",
             [](Arguments& a, std::string_view value) { return ReadID(value, a.Arena.Monsters.emplace_back()); }},
    Argument{"--room", "ID", "start in this room of a run; nothing is saved",
             [](Arguments& a, std::string_view value) { return ReadID(value, a.Bot.Room); }},
    Argument{"--bot", "[strong]", "let the computer play a new game, which isn't kept; strong: nothing kills it",
             [](Arguments& a, std::string_view value) { return a.Bot.Strong = !value.empty(), a.Bot.Plays = true; }},
    Argument{"--runs", "N", "end after so many runs of the bot",
             [](Arguments& a, std::string_view value) { return ReadID(value, a.Bot.Runs); }},
    Argument{"--seed", "N", "the same number gives the same run, when it begins with the same save",
             [](Arguments& a, std::string_view value) { return ReadNumber(value, a.Options.Seed); }},
    Argument{"--data-dir", "DIR", "keep saves and settings there, also those of --bot",
             [](Arguments& a, std::string_view value) { return a.Options.DataFolder = value, true; }},
    Argument{"--screenshot", "FILE", "write the last frame as a PNG; no window is opened",
             [](Arguments& a, std::string_view value) { return a.Options.Screenshot = value, true; }},
    Argument{"--film", "FILE", "write the frames of a span onto one PNG",
             [](Arguments& a, std::string_view value) { return a.Options.Film = value, true; }},
    Argument{"--input", "FILE",
             "play keys and touches: lines such as \"60 hold W 90\", \"75 tap J\", \"80 tap 640 360\"",
             [](Arguments& a, std::string_view value) { return a.Options.Input = value, true; }},
    Argument{"--size", "WxH",
             "pixels of the window or picture, in which taps are given; a picture has 1920x1080 without it",
             [](Arguments& a, std::string_view value) { return ReadSize(value, a.Options.Size); }},
    Argument{"--full-picture", "", "shadows and effects as with a graphics processor, however slow that is",
             [](Arguments& a, std::string_view) { return a.Options.FullPicture = true; }},
    Argument{"--measure", "N", "draw N frames as fast as they can be, and print what they cost",
             [](Arguments& a, std::string_view value) { return ReadNumber(value, a.Options.Measure); }},
    Argument{"--trace-start", "", "one line for each system that starts, with the time it took",
             [](Arguments& a, std::string_view) { return a.Options.TraceStart = true; }},
    Argument{"--check-content", "", "load every authored file, report all mistakes, and end",
             [](Arguments& a, std::string_view) { return a.Options.CheckContent = true; }},
};

}  // namespace

Arguments ReadArguments(std::span<const char* const> words) {
    Arguments read;
    for (std::size_t i = 0; i < words.size(); i++) {
        const std::string_view word = words[i];
        // Reading goes on after a request for help, so Help and Mistake can both be set.
        if (word == "--help" || word == "-h") {
            read.Help = true;
            continue;
        }
        const auto known = std::ranges::find(Known, word, &Argument::Name);
        if (known == Known.end()) return read.Mistake = fmt::format("\"{}\" isn't known", word), read;
        const bool isOptional = known->Value.starts_with('[');  // an optional value must be exactly this word
        // For "--bot strong" the next word in brackets equals "[strong]", so it is consumed. In
        // "--bot --runs 3" the next word doesn't match and is left to be read as an argument of
        // its own.
        const bool isGiven = isOptional && i + 1 < words.size() && known->Value == fmt::format("[{}]", words[i + 1]);
        const bool hasValue = isOptional ? isGiven : !known->Value.empty();
        // Steps onto the value, so words[i] below is the value and not the name. If the name was
        // the last word, the index reaches the end and the mistake is reported before anything is
        // read there.
        if (hasValue && ++i == words.size()) return read.Mistake = fmt::format("{} needs {}", word, known->Value), read;
        if (!known->Take(read, hasValue ? words[i] : "")) {
            return read.Mistake = fmt::format("{} can't be \"{}\"", word, words[i]), read;
        }
    }
    const bool isRun = read.Bot.Plays || read.Bot.Room != 0;
    // --hero is always read into the arena's order, because --bot or --room may come after it. For
    // a run the hero moves to the bot's order and is cleared here, before the check for leftover
    // arena arguments.
    if (isRun) read.Bot.Hero = std::exchange(read.Arena.Hero, 0);
    if (isRun && !read.Arena.IsEmpty()) {
        read.Mistake = "--wish, --buff and --monster belong to the arena, --bot and --room to a run";
        return read;
    }
    // Arena arguments alone choose the arena scene; a scene given with --scene is kept.
    if (read.Options.Scene.empty() && !read.Arena.IsEmpty()) read.Options.Scene = "Arena";
    // A run with arena arguments has already returned, so the scene named here came from --scene
    // and not from the default above.
    if (isRun && !read.Options.Scene.empty()) {
        read.Mistake = fmt::format("--bot and --room belong to a run, not to the scene \"{}\"", read.Options.Scene);
    }
    return read;
}

std::string HelpText() {
    std::string text = "Ashvane. Without arguments the game starts in a window.\n\n";
    for (const Argument& argument : Known) {
        // The inner format joins name and value first, so that the column is padded as a whole:
        // "--frames N" has 10 characters and gets 10 blanks.
        text += fmt::format("  {:<20} {}\n", fmt::format("{} {}", argument.Name, argument.Value), argument.Help);
    }
    // Added by hand, since ReadArguments handles --help outside the table.
    return text + fmt::format("  {:<20} {}\n", "--help", "this list");
}

}  // namespace Ashvane
