/*
 * Repaints the ground shadows for each shot and picks the cameras' render target: the smoothing's
 * own, or nullptr, meaning the screen, once Simplify has run.
 */
#include "engine/render/filament/LightPicture.h"

#include <filament/Scene.h>
#include <utils/Entity.h>

namespace Ashvane::Engine {

LightPicture::LightPicture(Shaders& shaders, Textures& textures, filament::Scene& room, filament::Scene& screen)
    : m_Screen(screen), m_Ground(shaders, textures, room, Shaders::Name::Paint, 1), m_Smoothing(shaders) {
    screen.addEntity(utils::Entity::import(m_Smoothing->EntityId()));
}

filament::RenderTarget* LightPicture::Prepare(const Shot& shot) {
    m_OnTheGround.Clear();
    m_Shadows.Add(shot, m_OnTheGround);
    m_Ground.Show(m_OnTheGround);
    return m_Smoothing ? m_Smoothing->TargetFor(shot.Width, shot.Height) : nullptr;
}

void LightPicture::Simplify() {
    if (!m_Smoothing) return;
    // Goes first, as the entity's id is out of reach after the reset.
    m_Screen.remove(utils::Entity::import(m_Smoothing->EntityId()));
    m_Smoothing.reset();
}

}  // namespace Ashvane::Engine
