#pragma once

#include <cstdint>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

class RandomSource {
public:
    virtual ~RandomSource() = default;
    virtual double Next() = 0;  // [0, 1], both ends
};

// The same seed gives the same numbers on every machine.
class SeededRandom : public RandomSource {
public:
    explicit SeededRandom(std::uint64_t seed) : m_State(seed) {}
    double Next() override;

private:
    std::uint64_t m_State;
};

// The world's random numbers. A seeded run repeats only when the order and number of draws stay the same, so draw
// nothing that isn't used.
namespace Random {

void Use(RandomSource& source);  // the source must outlive its use; by default a world has one with a fixed seed
float Float(float a, float b);   // both ends possible; one draw
int Int(int a, int b);           // in [a, b); an empty range gives a; one draw
std::int64_t Long(std::int64_t a, std::int64_t b);  // the same
Vector2 InDisc();                                   // uniform in the unit disc; two draws: angle, radius
Quaternion Rotation();                              // uniform; three draws

}  // namespace Random

}  // namespace Ashvane::Engine
