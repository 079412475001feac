#pragma once

#include "engine/render/filament/Owned.h"

namespace Ashvane::Engine {

// A texture that one pass renders to and a later one reads.
class PictureTarget {
public:
    PictureTarget(filament::Engine& engine, int width, int height);

    int Width() const { return m_Width; }
    int Height() const { return m_Height; }
    filament::Texture& Picture() const { return *m_Picture; }
    filament::RenderTarget* Target() const { return m_Target.get(); }

private:
    int m_Width, m_Height;
    Owned<filament::Texture> m_Picture, m_Depth;
    Owned<filament::RenderTarget> m_Target;
};

}  // namespace Ashvane::Engine
