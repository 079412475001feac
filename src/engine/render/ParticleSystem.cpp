/*
 * Runs one layer of particles by their ages. Advance adds to the ages, removes particles that have
 * ended and begins new ones; Fill then works out from each age where the particle is, how large
 * and how transparent. Positions aren't stored, so a change to Speed, Size or Life also affects
 * particles already in flight. Enabling starts the layer anew, and disabling drops its particles.
 */
#include "engine/render/ParticleSystem.h"

#include <algorithm>
#include <cmath>

#include "engine/render/DrawList.h"
#include "engine/scene/LiveList.h"
#include "engine/scene/Transform.h"

namespace Ashvane::Engine {

namespace {

constexpr float AboveGround = 0.03f;  // lifts flat pictures above the floor, so that they don't flicker

Vector3 Scaled(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }

}  // namespace

void ParticleSystem::OnEnable() {
    LiveList<ParticleSystem>::Enter(*this);
    Play();
}

void ParticleSystem::OnDisable() {
    LiveList<ParticleSystem>::Leave(*this);
    m_Particles.clear();
}

void ParticleSystem::Play() {
    m_Particles.clear();
    m_Playing = true;
    m_Due = 0;
    for (int i = 0; i < Count && Emission; i++) Begin(true, 0);
}

void ParticleSystem::Stop() { m_Playing = false; }

float ParticleSystem::Chance() {
    // The counter gives each call a new input, and the id makes systems differ. Unsigned overflow
    // just wraps. The low 16 bits divided by 65535 give a number from 0 to 1, both included.
    unsigned mixed = unsigned(InstanceId()) * 2654435761u + ++m_Chances * 2246822519u;
    mixed = (mixed ^ mixed >> 15) * 2246822519u;
    return float((mixed ^ mixed >> 13) & 0xFFFF) / 0xFFFF;
}

void ParticleSystem::Begin(bool follows, float age) {
    // An even height from -1 to 1 with a matching ring around it spreads directions evenly over a
    // sphere. Flat pictures stay at height 0, where the ring has radius 1.
    const float angle = Chance() * 2 * Pi, height = Flat ? 0 : Chance() * 2 - 1;
    const float around = std::sqrt(1 - height * height);
    const Vector3 outwards{std::cos(angle) * around, height, std::sin(angle) * around};
    // For flat pictures the root fills the disc evenly: a chance of 0.25 gives half the radius,
    // and that inner circle is a quarter of the area.
    const Vector3 begin = outwards * (Area * std::sqrt(Chance()));
    m_Particles.push_back({follows ? begin : GetTransform().ToWorld(begin), outwards, age, follows});
}

void ParticleSystem::Advance(float seconds) {
    seconds *= SimulationSpeed;
    for (Particle& particle : m_Particles) particle.Age += seconds;
    std::erase_if(m_Particles, [this](const Particle& particle) { return particle.Age >= Life; });
    // Comes after the ageing, so that particles live on after Stop. It also keeps a Rate of 0 from
    // the division below.
    if (!m_Playing || !Emission || Rate <= 0) return;
    // After a long pause, skips particles that would have ended already.
    m_Due = std::min(m_Due + seconds * Rate, Rate * Life + 1);
    // What remains due tells how long ago each particle began. With Rate 10 and 0.25 seconds, 2.5
    // are due: the first begins at age 0.15, the second at 0.05, and 0.5 waits for the next call.
    while (m_Due >= 1) {
        m_Due -= 1;
        Begin(Local, std::min(m_Due / Rate, Life * 0.99f));
    }
}

void ParticleSystem::Fill(DrawList& paint, Quaternion camera) const {
    if (m_Particles.empty()) return;
    paint.Use(Picture ? &Picture->Picture() : nullptr);
    const Vector3 scale = GetTransform().WorldScale();
    const Quaternion turn = Flat ? GetTransform().Rotation() : camera;
    const Vector3 right = turn * Vector3{scale.x, 0, 0};
    const Vector3 up = Flat ? turn * Vector3{0, 0, scale.z} : turn * Vector3{0, scale.y, 0};
    const float narrow = Picture && Picture->Size().y > 0 ? Picture->Size().x / Picture->Size().y : 1;
    const Vector3 ahead = GetTransform().Forward() * Ahead;
    for (const Particle& particle : m_Particles) {
        const float age = particle.Age, part = age / Life;
        const Vector3 flown =
            (particle.Outwards * Speed + ahead) * age + Vector3{0, Rise * age - Fall * age * age / 2, 0};
        Vector3 middle =
            (particle.Follows ? GetTransform().ToWorld(particle.Begin) : particle.Begin) + Scaled(flown, scale);
        if (Flat) middle.y += AboveGround;
        const float half = Lerp(Size.x, Size.y, part) / 2;
        // Size measures the picture's longer side. At 200 by 100, `narrow` is 2, so the width
        // stays whole and the height is halved.
        const Vector3 side = right * (half * std::min(narrow, 1.0f)), top = up * (half / std::max(narrow, 1.0f));
        // Full until half of the life, 0.5 at three quarters and 0 at the end.
        const Rgba tint = ToRgba({Tint.r, Tint.g, Tint.b, Tint.a * Clamp01(2 - 2 * part)});
        paint.AddQuad({{{middle - side - top, {0, 1}, tint},
                        {middle + side - top, {1, 1}, tint},
                        {middle + side + top, {1, 0}, tint},
                        {middle - side + top, {0, 0}, tint}}});
    }
}

}  // namespace Ashvane::Engine
