#pragma once

#include <optional>

#include "engine/render/filament/Grading.h"
#include "engine/render/filament/Overlay.h"

namespace Ashvane::Engine {

// The picture of one camera, with its backdrop.
class FilamentView {
public:
    FilamentView(Shaders& shaders, Textures& textures, filament::Scene& room, int number);

    void Aim(const FrameData& frame, filament::RenderTarget* target);  // `target`: nullptr draws to the screen
    void Draw(filament::Renderer& renderer);

private:
    Shaders& m_Shaders;
    Textures& m_Textures;
    int m_Number;  // its index among the frame's cameras
    std::optional<Overlay> m_Backdrop;
    bool m_BackdropShown = false;
    Entity m_Camera;
    Grading m_Colors;
    Owned<filament::View> m_View;
};

}  // namespace Ashvane::Engine
