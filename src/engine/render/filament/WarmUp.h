#pragma once

#include <optional>

#include "engine/render/filament/Shaders.h"
#include "engine/render/filament/Textures.h"

namespace Ashvane::Engine {

// Has every shader drawn once in the first frames, a new one each time. Drivers build a shader when it is first drawn,
// and that would hold the picture up in the middle of a fight.
class WarmUp {
public:
    WarmUp(Shaders& shaders, Textures& textures, filament::Scene& room);
    bool Step();  // before each frame; false when all have had their turn

private:
    struct Turn {
        Owned<filament::MaterialInstance> Material;
        Entity Object;
    };

    Shaders& m_Shaders;
    Textures& m_Textures;
    filament::Scene& m_Room;
    Owned<filament::VertexBuffer> m_Vertices;  // a triangle without size
    Owned<filament::IndexBuffer> m_Indices;
    std::optional<Turn> m_Now;
    int m_Next = 0;
};

}  // namespace Ashvane::Engine
