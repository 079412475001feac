#pragma once

#include "engine/render/filament/Meshes.h"
#include "engine/render/filament/Shaders.h"

namespace Ashvane::Engine {

// A line around one figure, or its silhouette on figures that hide it. It follows the figure's entity, but needs its
// bones set separately.
class Outline {
public:
    // The dark ones belong to the full picture; without a graphics processor, Smooth.mat.in draws them.
    enum class Kind { Colored, Dark, DarkAroundSilhouette, Silhouette };
    static constexpr int Kinds = 4;

    // The priority of figures that show silhouettes. These are drawn right after them, without a depth test. All other
    // figures come later and cover a silhouette wherever none of the first figures is in front of them.
    static constexpr int SeeThroughOrder = 1;

    Outline(Shaders& shaders, const DrawnMesh& hull, const Figure& figure, const Entity& object, filament::Scene& scene,
            Kind kind);

    // Linear. Alpha: the share of the full width that a coloured line has; a dark line lies around it.
    void SetColor(Color color);
    const Entity& Object() const { return m_Object; }

private:
    bool m_Linear;
    Owned<filament::MaterialInstance> m_Material;
    Entity m_Object;
};

}  // namespace Ashvane::Engine
