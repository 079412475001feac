#pragma once

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// What is done to the finished picture. Machines without a graphics processor show it without.
struct Bloom {
    bool Active = false;
    float Threshold = 0.9f, Intensity = 0;
    bool operator==(const Bloom&) const = default;
};

struct LiftGammaGain {
    bool Active = false;
    Vector4 Lift, Gamma, Gain;  // w: added to all three
    bool operator==(const LiftGammaGain&) const = default;
};

struct ColorAdjustments {
    bool Active = false;
    float Exposure = 0;                                // in stops
    float Contrast = 0, HueShift = 0, Saturation = 0;  // -100 to 100; hue: -180 to 180 degrees
    Color Filter;
    bool operator==(const ColorAdjustments&) const = default;
};

struct PostEffects {
    Engine::Bloom Bloom;
    Engine::LiftGammaGain LiftGammaGain;
    Engine::ColorAdjustments ColorAdjustments;
    bool operator==(const PostEffects&) const = default;
};

}  // namespace Ashvane::Engine
