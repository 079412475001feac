#pragma once

#include <optional>

#include "engine/render/BodyShadows.h"
#include "engine/render/filament/DrawListLayer.h"
#include "engine/render/filament/Smoothing.h"

namespace Ashvane::Engine {

// Shadows and antialiasing for machines without a graphics processor, in place of Filament's own.
class SoftwarePicture {
public:
    SoftwarePicture(Shaders& shaders, Textures& textures, filament::Scene& room, filament::Scene& screen);

    filament::RenderTarget* Prepare(const FrameData& frame);  // returns the target of the cameras; nullptr: the screen
    void Simplify() { m_Smoothing.reset(); }                  // turns off antialiasing, for machines that are too slow

private:
    BodyShadows m_Shadows;
    DrawList m_OnTheGround;
    DrawListLayer m_Ground;
    std::optional<Smoothing> m_Smoothing;
};

}  // namespace Ashvane::Engine
