#pragma once

#include "engine/render/filament/DrawListLayer.h"

namespace Ashvane::Engine {

// A DrawList over the whole screen. In pixels from the lower left corner.
class Overlay {
public:
    Overlay(Shaders& shaders, Textures& textures);

    void Show(const DrawList& paint, int width, int height);
    filament::Scene& Scene() { return *m_Scene; }
    filament::View& View() { return *m_View; }

private:
    Owned<filament::Scene> m_Scene;
    DrawListLayer m_Paint;
    Entity m_Camera;
    Owned<filament::View> m_View;
};

}  // namespace Ashvane::Engine
