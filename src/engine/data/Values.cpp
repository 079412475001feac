#include "engine/data/Values.h"

#include <fmt/format.h>

#include <array>
#include <charconv>
#include <cmath>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/base/Text.h"

namespace Ashvane::Engine {

void AddWrongValue(const Json& from, std::string_view expected, Faults& faults) {
    constexpr int Shown = 40;
    std::string found = from.IsObject() ? "an object" : from.IsArray() ? "this list" : from.Text();
    if (Utf16::Length(found) > Shown) found = Utf16::First(found, Shown) + "...";
    faults.Add(from, fmt::format("{} is not {}", found, expected));
}

namespace {

std::optional<double> NumberOf(const Json& from) {
    if (from.IsNumber()) return from.Number();
    if (from == Json("NaN")) return std::numeric_limits<double>::quiet_NaN();
    if (from == Json("Infinity")) return std::numeric_limits<double>::infinity();
    if (from == Json("-Infinity")) return -std::numeric_limits<double>::infinity();
    return std::nullopt;
}

bool FitsFloat(double value) { return !std::isfinite(value) || std::isfinite(static_cast<float>(value)); }

// Fills `into` from a list of the same length; false when `from` isn't one.
bool ReadNumbers(const Json& from, std::span<float> into) {
    if (!from.IsArray() || from.Size() != into.size()) return false;
    std::vector<float> numbers;
    for (const Json& item : from.Items()) {
        const auto number = NumberOf(item);
        if (!number || !FitsFloat(*number)) return false;
        numbers.push_back(static_cast<float>(*number));
    }
    std::ranges::copy(numbers, into.begin());
    return true;
}

template <class V, std::size_t N>
void ReadVector(const Json& from, V& into, float(V::* const (&parts)[N]), std::string_view expected, Faults& faults) {
    std::array<float, N> numbers{};
    if (!ReadNumbers(from, numbers)) return AddWrongValue(from, expected, faults);
    for (std::size_t i = 0; i < N; ++i) into.*parts[i] = numbers[i];
}

// Two hexadecimal digits as a colour channel from 0 to 1.
std::optional<float> ReadPair(std::string_view pair) {
    unsigned value = 0;
    const char *const begin = pair.data(), *const end = begin + pair.size();
    const auto [rest, error] = std::from_chars(begin, end, value, 16);
    return error == std::errc() && rest == end ? std::optional(float(value) / 255) : std::nullopt;
}

std::optional<Color> ReadHexColor(std::string_view text) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return std::nullopt;
    const auto r = ReadPair(text.substr(1, 2)), g = ReadPair(text.substr(3, 2)), b = ReadPair(text.substr(5, 2));
    const auto a = text.size() == 9 ? ReadPair(text.substr(7, 2)) : 1.0f;
    return r && g && b && a ? std::optional(Color{*r, *g, *b, *a}) : std::nullopt;
}

}  // namespace

void AddNumberFault(const Json& from, std::int64_t low, std::uint64_t high, Faults& faults) {
    AddWrongValue(from, fmt::format("a whole number from {} to {}", low, high), faults);
}

void ReadValue(const Json& from, bool& into, Faults& faults) {
    if (!from.IsBool()) return AddWrongValue(from, "true or false", faults);
    into = from.Truth();
}

void ReadValue(const Json& from, double& into, Faults& faults) {
    const auto number = NumberOf(from);
    if (!number) return AddWrongValue(from, "a number", faults);
    into = *number;
}

void ReadValue(const Json& from, float& into, Faults& faults) {
    const auto number = NumberOf(from);
    if (!number || !FitsFloat(*number)) return AddWrongValue(from, "a number of single precision", faults);
    into = static_cast<float>(*number);
}

void ReadValue(const Json& from, std::string& into, Faults& faults) {
    if (!from.IsText() && !from.IsNull()) return AddWrongValue(from, "a text", faults);
    into = from.ValueText();
}

void ReadValue(const Json& from, Json& into, Faults&) { into = from; }

void ReadValue(const Json& from, Vector2& into, Faults& faults) {
    ReadVector(from, into, {&Vector2::x, &Vector2::y}, "[x, y]", faults);
}

void ReadValue(const Json& from, Vector3& into, Faults& faults) {
    ReadVector(from, into, {&Vector3::x, &Vector3::y, &Vector3::z}, "[x, y, z]", faults);
}

void ReadValue(const Json& from, Vector4& into, Faults& faults) {
    ReadVector(from, into, {&Vector4::x, &Vector4::y, &Vector4::z, &Vector4::w}, "[x, y, z, w]", faults);
}

void ReadValue(const Json& from, Quaternion& into, Faults& faults) {
    std::array<float, 3> degrees{};
    if (!ReadNumbers(from, degrees)) return AddWrongValue(from, "a rotation [x, y, z] in degrees", faults);
    into = FromEuler({degrees[0], degrees[1], degrees[2]});
}

void ReadValue(const Json& from, Color& into, Faults& faults) {
    if (from.IsArray())
        return ReadVector(from, into, {&Color::r, &Color::g, &Color::b, &Color::a}, "[r, g, b, a]", faults);
    const auto color = from.IsText() ? ReadHexColor(from.ValueText()) : std::nullopt;
    if (!color) return AddWrongValue(from, "a colour \"#RRGGBB\" or \"#RRGGBBAA\"", faults);
    into = *color;
}

void ReadValue(const Json& from, Curve& into, Faults& faults) {
    if (!from.IsArray() && !from.IsNull()) return AddWrongValue(from, "a list of keys", faults);
    std::vector<Curve::Key> keys;
    for (const Json& item : from.Items()) {
        std::array<float, 4> key{};  // missing tangents are 0
        const std::size_t given = item.Size();
        if (given < 2 || given > key.size() || !ReadNumbers(item, std::span(key).first(given)))
            return AddWrongValue(item, "a key [time, value, in, out]", faults);
        keys.push_back({key[0], key[1], key[2], key[3]});
    }
    into = Curve(std::move(keys));
}

Json WriteValue(const Vector2& from) { return Json::Array({from.x, from.y}); }
Json WriteValue(const Vector3& from) { return Json::Array({from.x, from.y, from.z}); }
Json WriteValue(const Vector4& from) { return Json::Array({from.x, from.y, from.z, from.w}); }
Json WriteValue(const Quaternion& from) { return WriteValue(ToEuler(from)); }

Json WriteValue(const Color& from) {
    std::string text = "#";
    for (const float part : {from.r, from.g, from.b, from.a}) {
        const float steps = std::round(Clamp01(part) * 255);
        if (steps / 255 != part) return Json::Array({from.r, from.g, from.b, from.a});
        fmt::format_to(std::back_inserter(text), "{:02X}", int(steps));
    }
    return text.ends_with("FF") ? text.substr(0, 7) : text;
}

Json WriteValue(const Curve& from) {
    std::vector<Json> keys;
    for (const auto& [time, value, in, out] : from.Keys())
        keys.push_back(in == 0 && out == 0 ? Json::Array({time, value}) : Json::Array({time, value, in, out}));
    return Json::Array(std::move(keys));
}

}  // namespace Ashvane::Engine
