#include "app/Arguments.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <string_view>

#include <fmt/format.h>

namespace Ashvane {

namespace {

using Engine::Options;

template <class T> bool ReadNumber(std::string_view text, std::optional<T>& into) {
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size() || value < T(0)) return false;
    into = value;
    return true;
}

bool ReadSize(std::string_view text, std::optional<Engine::Vector2>& into) {
    const std::size_t cross = text.find('x');
    std::optional<int> width, height;
    if (cross == std::string_view::npos || !ReadNumber(text.substr(0, cross), width) ||
        !ReadNumber(text.substr(cross + 1), height) || *width < 1 || *height < 1 || *width > 8192 || *height > 8192) {
        return false;
    }
    into = Engine::Vector2{float(*width), float(*height)};
    return true;
}

// "240"; "200-240" for a film of that span, "200-800/15" for every 15th frame of it.
bool ReadFrames(std::string_view text, Options& into) {
    if (const std::size_t slash = text.find('/'); slash != std::string_view::npos) {
        std::optional<int> step;
        if (!ReadNumber(text.substr(slash + 1), step) || *step < 1) return false;
        into.FilmStep = *step;
        text = text.substr(0, slash);
    }
    const std::size_t dash = text.find('-');
    std::optional<int> first;
    if (dash == std::string_view::npos) return ReadNumber(text, into.Frames);
    if (!ReadNumber(text.substr(0, dash), first) || !ReadNumber(text.substr(dash + 1), into.Frames)) return false;
    into.FilmFrom = *first;
    return *into.Frames >= *first;
}

struct Argument {
    std::string_view Name, Value, Help;  // Value: what has to follow; empty for a switch
    bool (*Take)(Options& options, std::string_view value);
};

constexpr std::array Known{
    Argument{"--headless", "", "no window and no sound; frames run as fast as they can",
             [](Options& o, std::string_view) { return o.Headless = true; }},
    Argument{"--frames", "N", "end after N frames; A-B for a film of that span, A-B/15 for every 15th frame",
             [](Options& o, std::string_view value) { return ReadFrames(value, o); }},
    Argument{"--scene", "NAME", "start in this scene of the catalogue",
             [](Options& o, std::string_view value) { return o.Scene = value, true; }},
    Argument{"--seed", "N", "the same number gives the same run",
             [](Options& o, std::string_view value) { return ReadNumber(value, o.Seed); }},
    Argument{"--data-dir", "DIR", "keep saves and settings there",
             [](Options& o, std::string_view value) { return o.DataFolder = value, true; }},
    Argument{"--screenshot", "FILE", "write the last frame as a PNG; no window is opened",
             [](Options& o, std::string_view value) { return o.Screenshot = value, true; }},
    Argument{"--film", "FILE", "write the frames of a span onto one PNG, every second one unless --frames says else",
             [](Options& o, std::string_view value) { return o.Film = value, true; }},
    Argument{"--input", "FILE",
             "play keys and touches: lines such as \"60 hold W 90\", \"75 tap J\", \"80 tap 640 360\"",
             [](Options& o, std::string_view value) { return o.Input = value, true; }},
    Argument{"--size", "WxH", "pixels of the window or picture, such as 1280x720",
             [](Options& o, std::string_view value) { return ReadSize(value, o.Size); }},
    Argument{"--full-picture", "", "shadows and effects as with a graphics processor, however slow that is",
             [](Options& o, std::string_view) { return o.FullPicture = true; }},
    Argument{"--measure", "N", "draw N frames as fast as they can be, and print what they cost",
             [](Options& o, std::string_view value) { return ReadNumber(value, o.Measure); }},
    Argument{"--network", "", "let a run without a window reach servers",
             [](Options& o, std::string_view) { return o.Network = true; }},
    Argument{"--trace-start", "", "one line for each system that starts, with the time it took",
             [](Options& o, std::string_view) { return o.TraceStart = true; }},
    Argument{"--check-content", "", "load every authored file, report all mistakes, and end",
             [](Options& o, std::string_view) { return o.CheckContent = true; }},
};

}  // namespace

Arguments ReadArguments(std::span<const char* const> words) {
    Arguments read;
    for (std::size_t i = 0; i < words.size(); i++) {
        const std::string_view word = words[i];
        if (word == "--help" || word == "-h") {
            read.Help = true;
            continue;
        }
        const auto known = std::ranges::find(Known, word, &Argument::Name);
        if (known == Known.end()) return read.Mistake = fmt::format("\"{}\" isn't known", word), read;
        const bool hasValue = !known->Value.empty();
        if (hasValue && ++i == words.size()) return read.Mistake = fmt::format("{} needs {}", word, known->Value), read;
        if (!known->Take(read.Options, hasValue ? words[i] : "")) {
            return read.Mistake = fmt::format("{} can't be \"{}\"", word, words[i]), read;
        }
    }
    return read;
}

std::string HelpText() {
    std::string text = "Ashvane. Without arguments the game starts in a window.\n\n";
    for (const Argument& argument : Known) {
        text += fmt::format("  {:<20} {}\n", fmt::format("{} {}", argument.Name, argument.Value), argument.Help);
    }
    return text + fmt::format("  {:<20} {}\n", "--help", "this list");
}

}  // namespace Ashvane
