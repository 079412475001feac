#pragma once

#include <optional>

#include "engine/render/filament/PictureTarget.h"
#include "engine/render/filament/Shaders.h"

namespace Ashvane::Engine {

// Cheap antialiasing for machines without a graphics processor: cameras draw into a texture, which this draws to the
// screen with smooth edges.
class Smoothing {
public:
    explicit Smoothing(Shaders& shaders);

    filament::RenderTarget* TargetFor(int width, int height);  // target for the cameras' views
    int EntityId() const { return m_Entity.Id(); }             // entity that draws the cameras' picture to the screen

private:
    filament::Engine& m_Engine;
    std::optional<PictureTarget> m_Target;
    Owned<filament::VertexBuffer> m_Vertices;
    Owned<filament::IndexBuffer> m_Indices;
    Owned<filament::MaterialInstance> m_Material;
    Entity m_Entity;  // declared after what it uses, so that it is destroyed first
};

}  // namespace Ashvane::Engine
