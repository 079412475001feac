#pragma once

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// Post-processing effects. Machines without a graphics processor ignore them.
struct Bloom {
    bool Active = false;
    float Threshold = 0.9f, Intensity = 0;
    bool operator==(const Bloom&) const = default;
};

struct LiftGammaGain {
    bool Active = false;
    Vector4 Lift, Gamma, Gain;  // w is added to x, y and z
    bool operator==(const LiftGammaGain&) const = default;
};

struct ColorAdjustments {
    bool Active = false;
    float Exposure = 0;                                // in stops
    float Contrast = 0, HueShift = 0, Saturation = 0;  // from -100 to 100; HueShift from -180 to 180 degrees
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
