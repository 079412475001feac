#pragma once

#include <concepts>
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>
#include <utility>

#include "engine/base/Curve.h"
#include "engine/base/Maths.h"
#include "engine/data/Form.h"

namespace Ashvane::Engine {

// Reads and writes single values. A fault leaves the value unchanged.
void ReadValue(const Json& from, bool& into, Faults& faults);
void ReadValue(const Json& from, float& into, Faults& faults);
void ReadValue(const Json& from, double& into, Faults& faults);
void ReadValue(const Json& from, std::string& into, Faults& faults);
void ReadValue(const Json& from, Json& into, Faults& faults);        // copied as it is
void ReadValue(const Json& from, Vector2& into, Faults& faults);     // [x, y]
void ReadValue(const Json& from, Vector3& into, Faults& faults);     // [x, y, z]
void ReadValue(const Json& from, Vector4& into, Faults& faults);     // [x, y, z, w]
void ReadValue(const Json& from, Quaternion& into, Faults& faults);  // [x, y, z]: Euler angles in degrees
void ReadValue(const Json& from, Color& into, Faults& faults);       // "#RRGGBB" or "#RRGGBBAA"
void ReadValue(const Json& from, Curve& into, Faults& faults);       // keys [time, value, in, out]

Json WriteValue(const Vector2& from);
Json WriteValue(const Vector3& from);
Json WriteValue(const Vector4& from);
Json WriteValue(const Quaternion& from);
Json WriteValue(const Color& from);  // [r, g, b, a] when "#RRGGBBAA" can't hold it exactly
Json WriteValue(const Curve& from);

// "<value> is not <expected>"
void AddWrongValue(const Json& from, std::string_view expected, Faults& faults);

// Whole numbers: one that doesn't fit or has a fraction is a fault and isn't rounded.
void AddNumberFault(const Json& from, std::int64_t low, std::uint64_t high, Faults& faults);
template <std::integral T> void ReadValue(const Json& from, T& into, Faults& faults) {
    const auto number = from.Signed();
    const auto large = number ? std::nullopt : from.Unsigned();
    if (number && std::in_range<T>(*number)) {
        into = static_cast<T>(*number);
    } else if (large && std::in_range<T>(*large)) {
        into = static_cast<T>(*large);
    } else {
        AddNumberFault(from, std::numeric_limits<T>::min(), std::numeric_limits<T>::max(), faults);
    }
}

template <class T>
concept IsSingleValue = requires(const Json& from, T& into, Faults& faults) { ReadValue(from, into, faults); };

template <IsSingleValue T> struct Form<T> {
    static void Read(const Json& from, T& into, Faults& faults, Fit) { ReadValue(from, into, faults); }
    static Json Write(const T& from) {
        if constexpr (std::is_constructible_v<Json, const T&>) {
            return Json(from);
        } else {
            return WriteValue(from);
        }
    }
};

}  // namespace Ashvane::Engine
