#include "engine/render/filament/SoftwarePicture.h"

#include <filament/Scene.h>
#include <utils/Entity.h>

namespace Ashvane::Engine {

SoftwarePicture::SoftwarePicture(Shaders& shaders, Textures& textures, filament::Scene& room, filament::Scene& screen)
    : m_Screen(screen), m_Ground(shaders, textures, room, Shaders::Name::Paint, 1), m_Smoothing(shaders) {
    screen.addEntity(utils::Entity::import(m_Smoothing->EntityId()));
}

filament::RenderTarget* SoftwarePicture::Prepare(const FrameData& frame) {
    m_OnTheGround.Clear();
    m_Shadows.Add(frame, m_OnTheGround);
    m_Ground.Show(m_OnTheGround);
    return m_Smoothing ? m_Smoothing->TargetFor(frame.Width, frame.Height) : nullptr;
}

void SoftwarePicture::Simplify() {
    if (!m_Smoothing) return;
    m_Screen.remove(utils::Entity::import(m_Smoothing->EntityId()));
    m_Smoothing.reset();
}

}  // namespace Ashvane::Engine
