/*
 * Evaluates a curve by finding the two keys around a time and blending them with a cubic Hermite
 * piece. The constructor sorts the keys, which the binary search relies on. The factories only
 * choose keys and tangents, so their curves take the same path.
 */
#include "engine/base/Curve.h"

#include <algorithm>
#include <cmath>

namespace Ashvane::Engine {

namespace {

float Between(const Curve::Key& left, const Curve::Key& right, float time) {
    // Must come first: an infinite tangent times a zero weight would give NaN.
    if (std::isinf(left.Out) || std::isinf(right.In)) return left.Value;  // a step: holds until the right key
    const float length = right.Time - left.Time;
    const float t = (time - left.Time) / length;
    // Tangents are per second but `t` runs from 0 to 1, hence the factor `length`. With flat
    // tangents, a quarter of the way from 0 to 10 gives 1.5625.
    const float t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * left.Value + (t3 - 2 * t2 + t) * length * left.Out +
           (3 * t2 - 2 * t3) * right.Value + (t3 - t2) * length * right.In;
}

}  // namespace

Curve::Curve(std::vector<Key> keys) : m_Keys(std::move(keys)) { std::ranges::stable_sort(m_Keys, {}, &Key::Time); }

float Curve::operator()(float time) const {
    if (m_Keys.empty()) return 0;
    // The first key strictly later than `time`, so `length` in `Between` is above 0. Of keys at
    // the same time, the last one counts from that time on.
    const auto right = std::ranges::upper_bound(m_Keys, time, {}, &Key::Time);
    if (right == m_Keys.begin()) return m_Keys.front().Value;
    if (right == m_Keys.end()) return m_Keys.back().Value;
    return Between(*std::prev(right), *right, time);
}

Curve Curve::EaseInOut(float t0, float v0, float t1, float v1) {
    if (t0 == t1) return Curve({{t0, v0}});
    return Curve({{t0, v0, 0, 0}, {t1, v1, 0, 0}});
}

Curve Curve::Linear(float t0, float v0, float t1, float v1) {
    // Avoids dividing by zero; `v0` wins.
    if (t0 == t1) return Curve({{t0, v0}});
    const float slope = (v1 - v0) / (t1 - t0);
    return Curve({{t0, v0, slope, slope}, {t1, v1, slope, slope}});
}

Curve Curve::Constant(float t0, float t1, float value) { return Linear(t0, value, t1, value); }

}  // namespace Ashvane::Engine
