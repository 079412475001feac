#pragma once

#include "engine/render/BodyShadows.h"
#include "engine/render/filament/PaintLayer.h"
#include "engine/render/filament/Smoothing.h"

namespace Ashvane::Engine {

// What machines without a graphics processor get in place of Filament's own shadows and soft edges.
class LightPicture {
public:
    LightPicture(Shaders& shaders, Textures& textures, filament::Scene& room, filament::Scene& screen);

    filament::RenderTarget* Prepare(const Shot& shot);  // returns where the cameras draw

private:
    BodyShadows m_Shadows;
    Paint m_OnTheGround;
    PaintLayer m_Ground;
    Smoothing m_Smoothing;
};

}  // namespace Ashvane::Engine
