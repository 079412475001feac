/*
 * Turns one camera of a frame into Filament views: an optional one for the backdrop and, on top of
 * it, one for the scene. Cameras can share a scene, because each view selects what it sees by a
 * layer bit taken from its number. Aim has to run before Draw in each frame, since Draw just
 * renders the state that Aim has left behind.
 */
#include "engine/render/filament/FilamentView.h"

#include <filament/Camera.h>
#include <filament/Engine.h>
#include <filament/Renderer.h>
#include <filament/View.h>
#include <filament/Viewport.h>
#include <math/mat4.h>
#include <utils/Entity.h>

#include <algorithm>

#include "engine/render/filament/Border.h"

namespace Ashvane::Engine {

namespace {

using filament::math::float3;
using filament::math::mat4f;
using filament::math::quatf;

constexpr double Near = 0.5, Far = 200;  // metres

// Our cameras look along +z, Filament's along -z.
mat4f ToWorld(const CameraView& camera) {
    const Vector3 there = Mirrored(camera.Position);
    // A mirrored x axis reverses turns about y and z but not about x, hence the two signs.
    const quatf turn(camera.Rotation.w, camera.Rotation.x, -camera.Rotation.y, -camera.Rotation.z);
    // The half turn stands rightmost, so it acts first, in the camera's own space: an unrotated
    // camera then looks along +z.
    return mat4f::translation(float3(there.x, there.y, there.z)) *
           mat4f(turn * quatf::fromAxisAngle(float3(0, 1, 0), Pi));
}

}  // namespace

FilamentView::FilamentView(Shaders& shaders, Textures& textures, filament::Scene& room, int number)
    : m_Shaders(shaders),
      m_Textures(textures),
      m_Number(number),
      m_Camera(shaders.Engine()),
      m_Colors(shaders.Engine()),
      m_View(shaders.Engine().createView(), {&shaders.Engine()}) {
    m_View->setScene(&room);
    m_View->setCamera(shaders.Engine().createCamera(utils::Entity::import(m_Camera.Id())));
    // The first mask lets all eight layer bits change, the second sets a single one: number 2
    // gives 4. Numbers above 7 would leave no bit.
    m_View->setVisibleLayers(0xFF, std::uint8_t(1u << number));
    m_View->setPostProcessingEnabled(shaders.Full());
    m_View->setShadowingEnabled(shaders.Full());
    // An opaque view would replace what the cameras before it have drawn.
    if (number > 0) m_View->setBlendMode(filament::View::BlendMode::TRANSLUCENT);
}

void FilamentView::Aim(const FrameData& frame, filament::RenderTarget* target) {
    const CameraView& camera = frame.Cameras[std::size_t(m_Number)];
    const double aspect = double(frame.Width) / std::max(frame.Height, 1);
    m_View->setRenderTarget(target);
    m_View->setViewport({0, 0, std::uint32_t(frame.Width), std::uint32_t(frame.Height)});
    m_View->getCamera().setModelMatrix(ToWorld(camera));
    if (camera.FieldOfView > 0) {
        m_View->getCamera().setProjection(camera.FieldOfView, aspect, Near, Far);
    } else {
        // Height spans the whole picture: 10 at 1920 by 1080 gives 5 up and about 8.9 to the
        // right.
        const double up = camera.Height / 2, right = up * aspect;
        m_View->getCamera().setProjection(filament::Camera::Projection::ORTHO, -right, right, -up, up, Near, Far);
    }
    if (m_Shaders.Full()) m_Colors.Apply(frame.Effects, *m_View);

    m_BackdropShown = !camera.Backdrop.Indices().empty();
    if (!m_BackdropShown) return;
    if (!m_Backdrop) m_Backdrop.emplace(m_Shaders, m_Textures);
    m_Backdrop->Show(camera.Backdrop, frame.Width, frame.Height);
    m_Backdrop->View().setRenderTarget(target);
}

void FilamentView::Draw(filament::Renderer& renderer) {
    if (m_BackdropShown) renderer.render(&m_Backdrop->View());
    renderer.render(m_View.get());
}

}  // namespace Ashvane::Engine
