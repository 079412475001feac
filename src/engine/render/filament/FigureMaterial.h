#pragma once

#include <optional>

#include "engine/base/Maths.h"
#include "engine/render/Lighting.h"
#include "engine/render/filament/Shaders.h"

namespace Ashvane::Engine {

// Where a figure stands in the room.
struct Stand {
    float Foot = 0, Height = 0;
    std::optional<Rect> Ground;  // a floor: what the picture of the ground shows
};

// One of a model's materials as a single figure wears it, with the lights that fall on that figure.
class FigureMaterial {
public:
    // True when this took another shader, so that the figure's parts must be told.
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
