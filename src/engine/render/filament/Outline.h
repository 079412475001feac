#pragma once

#include "engine/render/filament/Meshes.h"
#include "engine/render/filament/Shaders.h"

namespace Ashvane::Engine {

// A coloured outline around one figure, or its silhouette on figures that hide it. It follows the figure's entity, but
// needs its bones set separately.
class Outline {
public:
    enum class Kind { Line, Silhouette };

    // The priority of figures that show silhouettes. These are drawn right after them, without a depth test. All other
    // figures come later and cover a silhouette wherever none of the first figures is in front of them.
    static constexpr int SeeThroughOrder = 2;

    Outline(Shaders& shaders, const DrawnMesh& hull, const Bounds& reach, const Entity& figure, filament::Scene& scene,
            Kind kind = Kind::Line);

    void SetColor(Color color);  // linear; alpha: the share of the full width, 0 for a silhouette
    const Entity& Object() const { return m_Object; }

private:
    bool m_Linear;
    Owned<filament::MaterialInstance> m_Material;
    Entity m_Object;
};

}  // namespace Ashvane::Engine
