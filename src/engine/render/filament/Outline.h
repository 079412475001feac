#pragma once

#include "engine/render/filament/Meshes.h"
#include "engine/render/filament/Shaders.h"

namespace Ashvane::Engine {

// A coloured outline around one figure. It follows the figure's entity, but needs its bones set separately.
class Outline {
public:
    Outline(Shaders& shaders, const DrawnMesh& hull, const Bounds& reach, const Entity& figure, filament::Scene& scene);

    void SetColor(Color color);  // linear
    const Entity& Object() const { return m_Object; }

private:
    bool m_Linear;
    Owned<filament::MaterialInstance> m_Material;
    Entity m_Object;
};

}  // namespace Ashvane::Engine
