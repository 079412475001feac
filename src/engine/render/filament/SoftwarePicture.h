#pragma once

#include <optional>

#include "engine/render/BodyShadows.h"
#include "engine/render/filament/DrawListLayer.h"
#include "engine/render/filament/Smoothing.h"

namespace Ashvane::Engine {

// What machines without a graphics processor get in place of Filament's own shadows and soft edges.
class SoftwarePicture {
public:
    SoftwarePicture(Shaders& shaders, Textures& textures, filament::Scene& room, filament::Scene& screen);

    filament::RenderTarget* Prepare(const FrameData& frame);  // returns where the cameras draw; none: on the screen
    void Simplify();                                          // the machine is too slow: edges stay hard from now on

private:
    filament::Scene& m_Screen;
    BodyShadows m_Shadows;
    DrawList m_OnTheGround;
    DrawListLayer m_Ground;
    std::optional<Smoothing> m_Smoothing;
};

}  // namespace Ashvane::Engine
