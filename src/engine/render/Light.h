#pragma once

#include "engine/animation/Tinted.h"
#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// A lamp or, when Range is 0, a sun that shines along its object's +z.
class Light : public Component, public Tinted {
public:
    Color Tint;
    float Intensity = 1;
    float Range = 0;  // in world units; 0: a sun

    // Animation tracks write the intensity as alpha.
    Color TrackTint() const override { return {Tint.r, Tint.g, Tint.b, Intensity}; }
    void SetTrackTint(Color tint) override;

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace Ashvane::Engine
