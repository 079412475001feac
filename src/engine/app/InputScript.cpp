#include "engine/app/InputScript.h"

#include <array>
#include <sstream>

#include <fmt/format.h>

namespace Ashvane::Engine {

namespace {

constexpr std::array<std::pair<std::string_view, Key>, 10> Keys{
    {{"W", Key::W},
     {"A", Key::A},
     {"S", Key::S},
     {"D", Key::D},
     {"J", Key::J},
     {"K", Key::K},
     {"L", Key::L},
     {"Space", Key::Space},
     {"F1", Key::F1},
     {"Back", Key::Back}},
};

}  // namespace

std::string InputScript::Read(std::string_view text) {
    std::istringstream lines{std::string(text)};
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        number++;
        const std::string mistake = ReadLine(line.substr(0, line.find('#')));
        if (!mistake.empty()) return fmt::format("line {}: {}", number, mistake);
    }
    return {};
}

std::string InputScript::ReadLine(std::string_view line) {
    std::istringstream words{std::string(line)};
    std::string action, first;
    int frame = 0;
    if ((words >> std::ws).eof()) return {};
    if (!(words >> frame >> action >> first)) return "a line is a frame, then tap, hold or drag, then a key or a point";
    if (action != "tap" && action != "hold" && action != "drag") return fmt::format("\"{}\" isn't known", action);

    int length = 1;
    for (const auto& [name, key] : Keys) {
        if (name != first) continue;
        if (action == "drag" || (action == "hold" && !(words >> length))) return "a key is tapped, or held for frames";
        m_Steps.insert({frame, {.Which = key}});
        m_Steps.insert({frame + length, {.Ends = true, .Which = key}});
        return {};
    }

    Vector2 from;
    if (!(std::istringstream(first) >> from.x) || !(words >> from.y)) return fmt::format("\"{}\" is no key", first);
    Vector2 to = from;
    if (action == "drag" && !(words >> to.x >> to.y)) return "a finger is dragged from one point to another";
    if (action != "tap" && !(words >> length)) return "for how many frames?";
    const int finger = 100 + m_Fingers++;  // ids that neither the mouse nor real fingers use
    for (int i = 0; i < length; i++) {
        const float share = length > 1 ? float(i) / float(length - 1) : 0;
        if (i == 0 || to != from) m_Steps.insert({frame + i, {.Finger = finger, .Position = Lerp(from, to, share)}});
    }
    m_Steps.insert({frame + length, {.Ends = true, .Finger = finger}});
    return {};
}

void InputScript::Report(int frame, InputState& input) {
    const auto [begin, end] = m_Steps.equal_range(frame);
    for (auto step = begin; step != end; ++step) {
        const auto& [ends, finger, key, position] = step->second;
        if (finger == 0) {
            ends ? input.Lift(key) : input.Press(key);
        } else if (ends) {
            input.Lift(finger);
        } else {
            input.Touch(finger, {position.x, float(input.Height) - position.y});
        }
    }
}

}  // namespace Ashvane::Engine
