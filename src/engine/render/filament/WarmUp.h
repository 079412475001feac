#pragma once

#include <optional>

#include "engine/render/filament/Shaders.h"
#include "engine/render/filament/Textures.h"

namespace Ashvane::Engine {

// Draws each shader once during the first frames, one a frame. Drivers compile a shader at its first use, which would
// make the game stutter in a fight.
class WarmUp {
public:
    WarmUp(Shaders& shaders, Textures& textures, filament::Scene& room);
    bool Step();  // call once a frame; false when all shaders are done

private:
    struct Turn {
        Owned<filament::MaterialInstance> Material;
        Entity Object;
    };

    Shaders& m_Shaders;
    Textures& m_Textures;
    filament::Scene& m_Room;
    Owned<filament::VertexBuffer> m_Vertices;  // a triangle of size 0
    Owned<filament::IndexBuffer> m_Indices;
    std::optional<Turn> m_Now;
    int m_Next = 0;
};

}  // namespace Ashvane::Engine
