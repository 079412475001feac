#pragma once

#include <vector>

#include "engine/render/DrawList.h"
#include "engine/render/filament/Shaders.h"
#include "engine/render/filament/Textures.h"

namespace Ashvane::Engine {

// Draws one DrawList into a scene: a single entity, filled anew each frame.
class DrawListLayer {
public:
    // `shader`: Paint for lists in world units, Overlay for lists in pixels. `order`: Filament's priority; 7 is drawn
    // last.
    DrawListLayer(Shaders& shaders, Textures& textures, filament::Scene& scene, Shaders::Name shader, int order = 7);

    void Show(const DrawList& paint);

private:
    struct Brush {
        Owned<filament::MaterialInstance> Material;
        int Texture = 0;  // number of the texture
        bool Small = false;
    };

    void Fill(const DrawList& paint);
    const Brush& BrushFor(const DrawList& paint, std::size_t batch);

    Shaders& m_Shaders;
    Textures& m_Textures;
    Shaders::Name m_Shader;
    int m_Order;
    Owned<filament::VertexBuffer> m_Vertices;
    Owned<filament::IndexBuffer> m_Indices;
    std::size_t m_VertexRoom = 0, m_IndexRoom = 0;
    std::vector<Brush> m_Brushes;  // one for each batch
    Entity m_Entity;               // declared after what it uses, so that it is destroyed first
};

}  // namespace Ashvane::Engine
