/*
 * Describes the renderer, light, camera, effect and post-processing types to generic code: each
 * description names a type, its listed bases and the data members that count as its data. Members
 * left out, such as the camera's zoom state, are not part of it.
 */
#pragma once

#include "engine/assets/AssetReferences.h"
#include "engine/data/Describe.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/PostProfile.h"
#include "engine/render/SkinnedRenderer.h"
#include "engine/render/Trail.h"
#include "engine/render/VolumeSettings.h"

// Written by hand, because the authored names are also those of member functions.
template <> struct Ashvane::Engine::Description<Ashvane::Engine::Renderer> {
    using Bases = Types<>;
    // Each string is the name in the data, which differs here from the field's own name.
    static constexpr auto Members() {
        return std::make_tuple(Member{"Materials", &Renderer::m_Materials}, Member{"Model", &Renderer::m_Model});
    }
};
// Adds no members of its own to those of its base.
DESCRIBE(Ashvane::Engine::SkinnedRenderer, (Ashvane::Engine::Renderer));
DESCRIBE(Ashvane::Engine::Light, (), Tint, Intensity, Range);
DESCRIBE(Ashvane::Engine::Camera, (), FieldOfView, Orthographic, Layers);
DESCRIBE(Ashvane::Engine::ParticleSystem, (), Picture, Tint, Size, Life, Count, Rate, Local, Area, Speed, Ahead, Rise,
         Fall, Flat, Emission, SimulationSpeed);
DESCRIBE(Ashvane::Engine::Trail, (), Width, Life, Tint);
DESCRIBE(Ashvane::Engine::VolumeSettings, (), Profile);
DESCRIBE(Ashvane::Engine::Bloom, (), Active, Threshold, Intensity);
DESCRIBE(Ashvane::Engine::LiftGammaGain, (), Active, Lift, Gamma, Gain);
DESCRIBE(Ashvane::Engine::ColorAdjustments, (), Active, Exposure, Contrast, HueShift, Saturation, Filter);
DESCRIBE(Ashvane::Engine::PostProfile, (), Bloom, LiftGammaGain, ColorAdjustments);
