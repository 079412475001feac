/*
 * Collects each frame's body shadows in a DrawList, shows them in the room, and returns the target
 * for antialiasing.
 */
#include "engine/render/filament/SoftwarePicture.h"

namespace Ashvane::Engine {

SoftwarePicture::SoftwarePicture(Shaders& shaders, Textures& textures, filament::Scene& room, filament::Scene& screen)
    : m_Ground(shaders, textures, room, Shaders::Name::Paint, 1), m_Smoothing(std::in_place, shaders, screen) {}

filament::RenderTarget* SoftwarePicture::Prepare(const FrameData& frame) {
    // The list is reused every frame, so the last frame's shadows must go first.
    m_OnTheGround.Clear();
    m_Shadows.Add(frame, m_OnTheGround);
    m_Ground.Show(m_OnTheGround);
    return m_Smoothing ? m_Smoothing->TargetFor(frame.Width, frame.Height) : nullptr;
}

}  // namespace Ashvane::Engine
