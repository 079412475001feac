/*
 * Draws a DrawList on top of the picture, through a scene, camera and view of its own. The
 * constructor ties the three together once; Show then hands over the paint and fits viewport and
 * projection to the current size.
 */
#include "engine/render/filament/Overlay.h"

#include <filament/Camera.h>
#include <filament/Engine.h>
#include <filament/Scene.h>
#include <filament/View.h>
#include <filament/Viewport.h>
#include <utils/Entity.h>

namespace Ashvane::Engine {

Overlay::Overlay(Shaders& shaders, Textures& textures)
    : m_Scene(shaders.Engine().createScene(), {&shaders.Engine()}),
      m_Paint(shaders, textures, *m_Scene, Shaders::Name::Overlay),
      m_Camera(shaders.Engine()),
      m_View(shaders.Engine().createView(), {&shaders.Engine()}) {
    m_View->setScene(m_Scene.get());
    m_View->setCamera(shaders.Engine().createCamera(utils::Entity::import(m_Camera.Id())));
    m_View->setPostProcessingEnabled(false);
    m_View->setShadowingEnabled(false);
    // Blends over what is already drawn, so that the picture stays visible wherever there is no
    // paint.
    m_View->setBlendMode(filament::View::BlendMode::TRANSLUCENT);
}

void Overlay::Show(const DrawList& paint, int width, int height) {
    m_Paint.Show(paint);
    m_View->setViewport({0, 0, std::uint32_t(width), std::uint32_t(height)});
    // One unit is one pixel: at 1920 by 1080, x runs from 0 to 1920 and y from 0 at the bottom to
    // 1080.
    m_View->getCamera().setProjection(filament::Camera::Projection::ORTHO, 0, width, 0, height, 0, 1);
}

}  // namespace Ashvane::Engine
