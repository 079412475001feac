#include "engine/render/filament/Grading.h"

#include <filament/ColorGrading.h>
#include <filament/Engine.h>
#include <filament/View.h>
#include <math/mat3.h>
#include <math/quat.h>

#include <algorithm>
#include <cmath>

namespace Ashvane::Engine {

namespace {

using filament::math::float3;
using filament::math::mat3f;

// The factors of a colour wheel: x, y, z for the channels, plus w for all of them.
float3 Wheel(Vector4 wheel) { return float3(wheel.x, wheel.y, wheel.z) + float3(wheel.w); }

// Rotates the hue: a rotation of RGB about the grey axis.
mat3f HueTurn(float degrees) {
    return mat3f(filament::math::quatf::fromAxisAngle(normalize(float3(1)), degrees * DegreesToRadians));
}

}  // namespace

void Grading::Apply(const PostEffects& effects, filament::View& view) {
    if (!m_Applied || m_Applied->Bloom != effects.Bloom) {
        filament::View::BloomOptions bloom;
        bloom.enabled = effects.Bloom.Active && effects.Bloom.Intensity > 0;
        bloom.strength = std::min(effects.Bloom.Intensity * 0.3f, 1.0f);
        // Filament only has a switch: bloom for everything, or only for values above 1. Takes the nearer one.
        bloom.threshold = effects.Bloom.Threshold >= 0.5f;
        view.setBloomOptions(bloom);
    }
    if (!m_Applied || m_Applied->ColorAdjustments != effects.ColorAdjustments ||
        m_Applied->LiftGammaGain != effects.LiftGammaGain) {
        Owned<filament::ColorGrading> colors = Make(effects);
        view.setColorGrading(colors.get());
        m_Colors = std::move(colors);
    }
    m_Applied = effects;
}

Owned<filament::ColorGrading> Grading::Make(const PostEffects& effects) const {
    filament::ColorGrading::Builder builder;
    builder.toneMapping(filament::ColorGrading::ToneMapping::LINEAR);
    if (const ColorAdjustments& adjust = effects.ColorAdjustments; adjust.Active) {
        const float exposure = std::exp2(adjust.Exposure);
        const float3 filter = float3(adjust.Filter.r, adjust.Filter.g, adjust.Filter.b) * exposure;
        const mat3f hue = transpose(HueTurn(adjust.HueShift));
        builder.channelMixer(hue[0] * filter.r, hue[1] * filter.g, hue[2] * filter.b)
            .contrast(1 + adjust.Contrast / 100)
            .saturation(1 + adjust.Saturation / 100);
    }
    if (const LiftGammaGain& wheels = effects.LiftGammaGain; wheels.Active) {
        const float3 lift = (Wheel(wheels.Lift) - 1.0f) * 0.2f, gamma = max(Wheel(wheels.Gamma), float3(0.01f));
        builder.slopeOffsetPower(max(Wheel(wheels.Gain), float3(0.01f)), lift, 1.0f / gamma);
    }
    return {builder.build(m_Engine), {&m_Engine}};
}

}  // namespace Ashvane::Engine
