#pragma once

#include <optional>

#include "engine/base/Maths.h"
#include "engine/render/Lighting.h"
#include "engine/render/filament/Shaders.h"

namespace Ashvane::Engine {

// A figure's place in the room.
struct Stand {
    float Foot = 0, Height = 0;
    std::optional<Rect> Ground;  // for floors: the area that the ground shadow map shows
};

// The Filament material for one material slot of one figure, with the figure's lights.
class FigureMaterial {
public:
    // Updates the values. True when the shader has changed, so that the material must be set on the figure's parts
    // again.
    bool Wear(Shaders& shaders, const Surface& look, const FigureLight& light, const Stand& stand);
    filament::MaterialInstance* Material() const { return m_Material.get(); }

private:
    void Write(const Stand& stand);
    void WriteLight();

    std::optional<Surface> m_Look;
    Shaders::Name m_Shader = Shaders::Name::Solid;
    FigureLight m_Light;
    Rect m_Ground;
    Owned<filament::MaterialInstance> m_Material;
};

}  // namespace Ashvane::Engine
