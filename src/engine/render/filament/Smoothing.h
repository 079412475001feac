#pragma once

#include <optional>

#include "engine/render/filament/PictureTarget.h"
#include "engine/render/filament/Shaders.h"

namespace Ashvane::Engine {

// Soft edges for machines that can't afford Filament's own: the cameras draw into a picture, and this brings it to the
// screen.
class Smoothing {
public:
    explicit Smoothing(Shaders& shaders);

    filament::RenderTarget* TargetFor(int width, int height);  // for the cameras' views
    int EntityId() const { return m_Entity.Id(); }             // fills the screen with what they have drawn

private:
    filament::Engine& m_Engine;
    std::optional<PictureTarget> m_Target;
    Owned<filament::VertexBuffer> m_Vertices;
    Owned<filament::IndexBuffer> m_Indices;
    Owned<filament::MaterialInstance> m_Material;
    Entity m_Entity;  // after what it shows: it ends first
};

}  // namespace Ashvane::Engine
