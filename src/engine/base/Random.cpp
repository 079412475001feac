/*
 * Turns numbers from one source per world into floats, integers, points and rotations. Each helper
 * draws from the source that Use set last, or else from the world's own seeded one. Every draw
 * advances that shared source, so an added or reordered draw changes all later results.
 */
#include "engine/base/Random.h"

#include <algorithm>
#include <cmath>

#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

double SeededRandom::Next() {  // SplitMix64
    m_State += 0x9E3779B97F4A7C15u;
    std::uint64_t bits = m_State;
    bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9u;
    bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EBu;
    bits ^= bits >> 31;
    // The largest 53-bit number: a double holds it exactly.
    constexpr std::uint64_t most = (std::uint64_t{1} << 53) - 1;
    // Both ends can occur: all 53 bits clear give 0, all set give exactly 1.
    return double(bits >> 11) / double(most);
}

namespace Random {

namespace {

// Source points into the object itself, so a copy would go on drawing from the first object's
// Fixed.
struct Draws {
    SeededRandom Fixed{20};
    RandomSource* Source = &Fixed;
};

double Draw() { return PerWorld<Draws>().Source->Next(); }

}  // namespace

void Use(RandomSource& source) { PerWorld<Draws>().Source = &source; }

float Float(float a, float b) { return float(a + (double(b) - a) * Draw()); }

int Int(int a, int b) { return int(Long(a, b)); }

std::int64_t Long(std::int64_t a, std::int64_t b) {
    // Drawn before the range is tested, so that an empty range uses up a draw, too.
    const double draw = Draw();
    const std::int64_t count = b - a;
    if (count <= 0) return a;
    // From 3 to 7 the count is 4: a draw of 0.5 gives 5, and a draw of 1 is held at 6.
    return a + std::min(std::int64_t(draw * double(count)), count - 1);  // min: a draw may be 1
}

Vector2 InDisc() {
    const double angle = Draw() * 2 * Pi;
    const double radius = std::sqrt(Draw());  // the square root makes points uniform by area
    return {float(radius * std::cos(angle)), float(radius * std::sin(angle))};
}

Quaternion Rotation() {  // Shoemake's uniform random quaternion
    const double share = Draw();
    const double first = Draw() * 2 * Pi, second = Draw() * 2 * Pi;
    const double a = std::sqrt(1 - share), b = std::sqrt(share);
    return {float(a * std::sin(first)), float(a * std::cos(first)), float(b * std::sin(second)),
            float(b * std::cos(second))};
}

}  // namespace Random

}  // namespace Ashvane::Engine
