#include "engine/render/filament/FilamentDevice.h"

#include <backend/PixelBufferDescriptor.h>
#include <filament/Camera.h>
#include <filament/Engine.h>
#include <filament/Fence.h>
#include <filament/LightManager.h>
#include <filament/Renderer.h>
#include <filament/Scene.h>
#include <filament/SwapChain.h>
#include <filament/TransformManager.h>
#include <filament/View.h>
#include <filament/Viewport.h>
#include <math/mat4.h>
#include <utils/Entity.h>

#include <algorithm>
#include <cstdlib>

#include "engine/render/Display.h"
#include "engine/render/Shader.h"
#include "engine/render/filament/Border.h"

namespace Ashvane::Engine {

namespace {

using filament::math::float3;
using filament::math::mat4f;
using filament::math::quatf;

constexpr double Near = 0.5, Far = 200;  // metres

filament::SwapChain* MakeTarget(filament::Engine& engine, unsigned long window, int width, int height) {
    constexpr auto Readable = filament::SwapChain::CONFIG_READABLE;
    if (window != 0) return engine.createSwapChain(reinterpret_cast<void*>(window), Readable);
    return engine.createSwapChain(std::uint32_t(width), std::uint32_t(height), Readable);
}

filament::Engine* MakeEngine() {
    // Post-processing reads what it is just writing when the software driver offers that, and shows coloured squares.
    setenv("MESA_EXTENSION_OVERRIDE", "-GL_EXT_shader_framebuffer_fetch", 0);
    return filament::Engine::create(filament::Engine::Backend::OPENGL);
}

float3 ToFilament(Vector3 place) {
    const Vector3 there = Mirrored(place);
    return {there.x, there.y, there.z};
}

// Our cameras look along +z, Filament's along -z.
mat4f PlaceOf(const CameraView& camera) {
    const quatf turn(camera.Rotation.w, camera.Rotation.x, -camera.Rotation.y, -camera.Rotation.z);
    return mat4f::translation(ToFilament(camera.Position)) * mat4f(turn * quatf::fromAxisAngle(float3(0, 1, 0), Pi));
}

}  // namespace

void FilamentDevice::EngineEnd::operator()(filament::Engine* engine) const { filament::Engine::destroy(&engine); }

FilamentDevice::FilamentDevice(bool full, unsigned long window, int width, int height)
    : m_Full(full),
      m_Engine(MakeEngine()),
      m_Renderer(m_Engine->createRenderer(), {m_Engine.get()}),
      m_Target(MakeTarget(*m_Engine, window, width, height), {m_Engine.get()}),
      m_Scene(m_Engine->createScene(), {m_Engine.get()}),
      m_Top(m_Engine->createScene(), {m_Engine.get()}),
      m_Shaders(*m_Engine, full),
      m_Textures(*m_Engine),
      m_Figures(m_Shaders, m_Textures, *m_Scene),
      m_World(m_Shaders, m_Textures, *m_Scene, Shaders::Name::Paint),
      m_Overlay(m_Shaders, m_Textures, *m_Top, Shaders::Name::Overlay),
      m_Sun(*m_Engine),
      m_TopEye(MakeEye(*m_Top)) {
    if (!full) m_Light.emplace(m_Shaders, m_Textures, *m_Scene, *m_Top);
    m_TopEye.View->setPostProcessingEnabled(false);
    m_TopEye.View->setShadowingEnabled(false);
    m_TopEye.View->setBlendMode(filament::View::BlendMode::TRANSLUCENT);
}

FilamentDevice::~FilamentDevice() {
    WaitForRoom();
    m_Engine->flushAndWait();
}

FilamentDevice::Eye FilamentDevice::MakeEye(filament::Scene& scene) {
    Eye eye{Entity(*m_Engine), Grading(*m_Engine), {m_Engine->createView(), {m_Engine.get()}}};
    eye.View->setScene(&scene);
    eye.View->setCamera(m_Engine->createCamera(utils::Entity::import(eye.Place.Id())));
    return eye;
}

void FilamentDevice::Aim(const Shot& shot) {
    while (m_Eyes.size() < shot.Cameras.size()) {
        Eye& eye = m_Eyes.emplace_back(MakeEye(*m_Scene));
        eye.View->setPostProcessingEnabled(m_Full);
        eye.View->setShadowingEnabled(m_Full);
        if (m_Eyes.size() > 1) eye.View->setBlendMode(filament::View::BlendMode::TRANSLUCENT);
    }
    filament::RenderTarget* const target = m_Light ? m_Light->Prepare(shot) : nullptr;
    const double aspect = double(shot.Width) / std::max(shot.Height, 1);
    for (std::size_t i = 0; i < shot.Cameras.size(); i++) {
        const CameraView& camera = shot.Cameras[i];
        filament::View& view = *m_Eyes[i].View;
        view.setViewport({0, 0, std::uint32_t(shot.Width), std::uint32_t(shot.Height)});
        view.setVisibleLayers(0xFF, std::uint8_t(1u << i));
        view.getCamera().setModelMatrix(PlaceOf(camera));
        if (camera.FieldOfView > 0) {
            view.getCamera().setProjection(camera.FieldOfView, aspect, Near, Far);
        } else {
            const double half = camera.Height / 2;
            view.getCamera().setProjection(filament::Camera::Projection::ORTHO, -half * aspect, half * aspect, -half,
                                           half, Near, Far);
        }
        if (m_Full) m_Eyes[i].Colors.Apply(shot.Effects, view);
        view.setRenderTarget(target);
    }
}

// One unit is a pixel, the lower left corner is the origin.
void FilamentDevice::AimOverlay(const Shot& shot) {
    m_TopEye.View->setViewport({0, 0, std::uint32_t(shot.Width), std::uint32_t(shot.Height)});
    m_TopEye.View->getCamera().setProjection(filament::Camera::Projection::ORTHO, 0, shot.Width, 0, shot.Height, 0, 1);
}

// Our shaders have their own lights; Filament's sun only casts the shadows.
void FilamentDevice::ShineSun(const Shot& shot) {
    using Light = filament::LightManager;
    Light& lights = m_Engine->getLightManager();
    const utils::Entity sun = utils::Entity::import(m_Sun.Id());
    if (!lights.hasComponent(sun)) {
        Light::ShadowOptions shadows;
        shadows.mapSize = 2048;
        Light::Builder(Light::Type::DIRECTIONAL).castShadows(true).shadowOptions(shadows).build(*m_Engine, sun);
        m_Scene->addEntity(sun);
    }
    lights.setDirection(lights.getInstance(sun), ToFilament(shot.SceneSun.Direction));
}

void FilamentDevice::Render(const Shot& shot, Pixels* into) {
    WaitForRoom();
    m_Figures.Show(shot);
    m_World.Show(shot.World);
    m_Overlay.Show(shot.Overlay);
    m_Painted = {int(shot.World.Batches().size() + shot.Overlay.Batches().size()),
                 int(shot.World.Vertices().size() + shot.Overlay.Vertices().size())};
    m_Textures.DropUnused();
    Aim(shot);
    AimOverlay(shot);
    if (m_Full) ShineSun(shot);

    const Color back = m_Full ? shot.Background : ToSrgb(shot.Background);
    m_Renderer->setClearOptions({{back.r, back.g, back.b, 1}, true, true});
    while (!m_Renderer->beginFrame(m_Target.get())) m_Engine->flushAndWait();
    for (std::size_t i = 0; i < shot.Cameras.size(); i++) m_Renderer->render(m_Eyes[i].View.get());
    m_Renderer->render(m_TopEye.View.get());
    if (into != nullptr) ReadBack(*into);
    m_Renderer->endFrame();
    m_Last = m_Engine->createFence();
}

// One frame is drawn while the next is worked out, and no more: nobody would see the others.
void FilamentDevice::WaitForRoom() {
    m_Pace.BeginFrame();
    if (m_Last != nullptr) filament::Fence::waitAndDestroy(std::exchange(m_Last, nullptr));
    m_Pace.Waited();
    if (m_Light && m_Pace.TooSlow()) m_Light->Simplify();
}

void FilamentDevice::ReadBack(Pixels& into) {
    using filament::backend::PixelBufferDescriptor, filament::backend::PixelDataFormat,
        filament::backend::PixelDataType;
    const std::span<Rgba> texels = into.ChangeAll();
    m_Renderer->readPixels(
        0, 0, std::uint32_t(into.Width()), std::uint32_t(into.Height()),
        PixelBufferDescriptor(texels.data(), texels.size_bytes(), PixelDataFormat::RGBA, PixelDataType::UBYTE));
}

Pixels FilamentDevice::Capture(const Shot& shot) {
    Pixels picture(shot.Width, shot.Height);
    Render(shot, &picture);
    m_Engine->flushAndWait();
    for (Rgba& texel : picture.ChangeAll()) texel |= 0xFF000000;
    return picture;
}

std::unique_ptr<RenderDevice> OpenDisplay(Graphics graphics, unsigned long window, int width, int height) {
    if (graphics == Graphics::None) return nullptr;
    return std::make_unique<FilamentDevice>(graphics == Graphics::Hardware, window, width, height);
}

}  // namespace Ashvane::Engine
