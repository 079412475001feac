#pragma once

#include <optional>

#include "engine/render/filament/PictureTarget.h"
#include "engine/render/filament/Shaders.h"

namespace Ashvane::Engine {

// Cheap antialiasing for machines without a graphics processor: cameras draw into a texture, which this draws to the
// screen with smooth edges.
class Smoothing {
public:
    Smoothing(Shaders& shaders, filament::Scene& screen);

    filament::RenderTarget* TargetFor(int width, int height);  // target for the cameras' views

private:
    filament::Engine& m_Engine;
    std::optional<PictureTarget> m_Target;
    Owned<filament::VertexBuffer> m_Vertices;
    Owned<filament::IndexBuffer> m_Indices;
    Owned<filament::MaterialInstance> m_Material;
    Entity m_Entity;  // draws the cameras' picture; declared after what it uses, so that it is destroyed first
};

}  // namespace Ashvane::Engine
