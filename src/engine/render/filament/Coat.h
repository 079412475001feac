#pragma once

#include <optional>

#include "engine/render/Lighting.h"
#include "engine/render/filament/Shaders.h"

namespace Ashvane::Engine {

// One of a model's materials as a single figure wears it, with the lights that fall on that figure.
class Coat {
public:
    // Foot and height of the figure in the room: stone ends at a height. True when this took another shader, so that
    // the figure's parts must be told.
    bool Wear(Shaders& shaders, const Surface& look, const FigureLight& light, float foot, float height);
    filament::MaterialInstance* Material() const { return m_Material.get(); }

private:
    void Write(float foot, float height);
    void WriteLight();

    std::optional<Surface> m_Look;
    FigureLight m_Light;
    Owned<filament::MaterialInstance> m_Material;
};

}  // namespace Ashvane::Engine
