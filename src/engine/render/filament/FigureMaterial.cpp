/*
 * Carries a figure's look and light over to a Filament material instance. `Wear` picks the shader,
 * makes a new instance when that changes, and otherwise writes only those groups of parameters
 * whose source differs from the remembered one. `Write` and `WriteLight` read these remembered
 * values, so they must be stored first.
 */
#include "engine/render/filament/FigureMaterial.h"

#include <filament/MaterialInstance.h>
#include <math/vec4.h>

#include <algorithm>

#include "engine/render/filament/Border.h"

namespace Ashvane::Engine {

namespace {

using filament::math::float4;

float4 ToFilament(Color color) { return {color.r, color.g, color.b, color.a}; }
// Serves positions and directions alike, as both are mirrored in x. `w` passes through untouched
// and carries an extra number.
float4 ToFilament(Vector3 position, float w = 0) {
    const Vector3 there = Mirrored(position);
    return {there.x, there.y, there.z, w};
}

Shaders::Name ShaderFor(const Surface& look, const Stand& stand) {
    switch (look.Way) {
        case Surface::Kind::Fading:
            return Shaders::Name::Fading;
        case Surface::Kind::Dissolving:
            return Shaders::Name::Dissolving;
        default:
            // Fading and dissolving come first: a floor in one of these states doesn't use the
            // floor shader, and neither does an unlit one.
            return stand.Ground && look.Lit ? Shaders::Name::Floor : Shaders::Name::Solid;
    }
}

// The colour of the sky's light, tinted by the sun.
Color SkyUnder(Color sun) {
    // Dividing by the strongest channel leaves the hue without the brightness. A sun of (1, 0.5,
    // 0) gives (1, 0.7, 0.4), and a black one gives white instead of a division by zero.
    const float strength = std::max({sun.r, sun.g, sun.b});
    const auto part = [&](float value) { return strength > 0 ? Lerp(1, value / strength, 0.6f) : 1; };
    return {part(sun.r), part(sun.g), part(sun.b), 1};
}

bool Same(Rect a, Rect b) { return a.X == b.X && a.Y == b.Y && a.Width == b.Width && a.Height == b.Height; }

}  // namespace

bool FigureMaterial::Wear(Shaders& shaders, const Surface& look, const FigureLight& light, const Stand& stand) {
    const Shaders::Name shader = ShaderFor(look, stand);
    // `m_Look` is empty until the first call, which therefore always makes an instance.
    const bool other = !m_Look || m_Shader != shader;
    if (other) m_Material = shaders.Make(m_Shader = shader);
    // A new instance has none of the values yet. Stone is written each time because its height
    // depends on the stand, which may move while the look stays equal.
    if (other || *m_Look != look || look.Stone > 0) {
        m_Look = look;
        Write(stand);
    }
    if (other || m_Light != light) {
        m_Light = light;
        WriteLight();
    }
    if (shader == Shaders::Name::Floor && (other || !Same(m_Ground, *stand.Ground))) {
        m_Ground = *stand.Ground;
        // The size goes in as reciprocals, so it must not be zero: a width of 20 becomes 0.05.
        m_Material->setParameter("area", float4(m_Ground.X, m_Ground.Y, 1 / m_Ground.Width, 1 / m_Ground.Height));
    }
    return other;
}

void FigureMaterial::Write(const Stand& stand) {
    constexpr float Above = 1e9f;
    // With a foot at 1, a height of 2 and Stone = 0.25 this is 1 + 2 * 0.75 = 2.5; with Stone = 1
    // it is the foot. Without stone it lies far above any room.
    const float stoneFrom = m_Look->Stone > 0 ? stand.Foot + stand.Height * (1 - m_Look->Stone) : Above;
    const Vector4 line = m_Look->SpeedLine;
    m_Material->setParameter("tint", ToFilament(m_Look->Tint));
    m_Material->setParameter("warning", ToFilament(m_Look->Warning));
    m_Material->setParameter("speedLine", ToFilament(Vector3{line.x, line.y, line.z}, line.w));
    if (m_Shader == Shaders::Name::Fading) m_Material->setDepthWrite(m_Look->Covers);
    const Vector4 opening = m_Look->Opening;
    m_Material->setParameter("opening", ToFilament(Vector3{opening.x, opening.y, opening.z}, opening.w));
    m_Material->setParameter("wear", float4(m_Look->Lit ? 1 : 0, stoneFrom, m_Look->Dissolved, 0));
}

void FigureMaterial::WriteLight() {
    std::array<float4, 3> directions, suns;
    for (std::size_t i = 0; i < suns.size(); i++) {
        directions[i] = ToFilament(m_Light.Suns[i].Direction);
        suns[i] = ToFilament(m_Light.Suns[i].Light);
    }
    std::array<float4, 4> positions, lamps;
    for (std::size_t i = 0; i < lamps.size(); i++) {
        const LampLight& lamp = m_Light.Lamps[i];
        // A range of 5 gives 0.04: the squared distance times this reaches 1 exactly at the range.
        positions[i] = ToFilament(lamp.Position, 1 / (lamp.Range * lamp.Range));
        lamps[i] = ToFilament(lamp.Light);
    }
    // Only the first sun tints the sky.
    m_Material->setParameter("sky", ToFilament(SkyUnder(m_Light.Suns[0].Light)));
    m_Material->setParameter("sunDirections", directions.data(), directions.size());
    m_Material->setParameter("sunLights", suns.data(), suns.size());
    m_Material->setParameter("lampPlaces", positions.data(), positions.size());
    m_Material->setParameter("lampLights", lamps.data(), lamps.size());
}

}  // namespace Ashvane::Engine
