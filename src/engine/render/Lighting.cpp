/*
 * Chooses the lights for one figure from those of the frame. Characters get two suns of their own
 * and a third that sums up the lamps. Other figures get the scene's sun and up to four lamps,
 * sorted by their strength at the figure's nearest point. Both ways weigh lamps by the same
 * falloff.
 */
#include "engine/render/Lighting.h"

#include <algorithm>

namespace Ashvane::Engine {

namespace {

float Strength(Color light) { return std::max({light.r, light.g, light.b}); }

// 1 at the lamp, 0 at the end of its range. Keep it equal to the formula in the shaders.
float Nearness(const LampLight& lamp, float distance) {
    // Half way to the end, 1 - 0.25 leaves 0.75, squared 0.5625. Without the limit at 0, squaring
    // would make lamps beyond their range bright again.
    const float part = distance / lamp.Range, left = std::max(1 - part * part, 0.0f);
    return left * left;
}

SunLight SumOfLamps(const std::vector<LampLight>& lamps, Vector3 middle) {
    SunLight sum;
    Vector3 direction;
    for (const LampLight& lamp : lamps) {
        const Vector3 way = middle - lamp.Position;
        const Color light = lamp.Light * Nearness(lamp, Length(way));
        sum.Light = sum.Light + light;
        direction += Normalize(way) * Strength(light);
    }
    // Lamps on opposite sides can cancel out. Then the direction keeps its default, as a vector
    // near zero can't be normalized reliably.
    if (Length(direction) > 1e-4f) sum.Direction = Normalize(direction);
    return sum;
}

}  // namespace

FigureLight LightOf(const FrameData& frame, bool ownLight, Vector3 middle, float reach) {
    if (ownLight) {
        FigureLight light{{frame.CharacterSun, frame.CharacterFill, SumOfLamps(frame.Lamps, middle)}, {}};
        light.Suns[1].Light.a = 1;  // marks characters for the shaders, also where there is no such light
        return light;
    }

    FigureLight light{{frame.SceneSun, {}, {}}, {}};
    std::array<float, 4> strengths{};
    for (const LampLight& lamp : frame.Lamps) {
        const float distance = std::max(Distance(middle, lamp.Position) - reach, 0.0f);
        const float strength = Strength(lamp.Light) * Nearness(lamp, distance);
        // Strictly weaker: strengths start at 0, so a lamp that doesn't reach the figure takes no
        // slot.
        const auto weaker = std::ranges::find_if(strengths, [&](float other) { return other < strength; });
        if (weaker == strengths.end()) continue;
        const auto index = weaker - strengths.begin();
        // Both lists shift together to stay parallel. With strengths 5, 3, 1, 0 a new 4 makes them
        // 5, 4, 3, 1.
        std::move_backward(weaker, strengths.end() - 1, strengths.end());
        std::move_backward(light.Lamps.begin() + index, light.Lamps.end() - 1, light.Lamps.end());
        *weaker = strength;
        light.Lamps[std::size_t(index)] = lamp;
    }
    return light;
}

}  // namespace Ashvane::Engine
