#pragma once

#include "engine/animation/Tinted.h"
#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// A lamp, or without a range a sun that shines everywhere along its object's +z.
class Light : public Component, public Tinted {
public:
    Color Tint;
    float Intensity = 1;
    float Range = 0;  // world units

    Color TrackTint() const override { return {Tint.r, Tint.g, Tint.b, Intensity}; }  // alpha is the intensity
    void SetTrackTint(Color tint) override;

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace Ashvane::Engine
