#include "engine/render/filament/FilamentDevice.h"

#include <backend/PixelBufferDescriptor.h>
#include <fcntl.h>
#include <filament/Engine.h>
#include <filament/Fence.h>
#include <filament/LightManager.h>
#include <filament/Renderer.h>
#include <filament/Scene.h>
#include <filament/SwapChain.h>
#include <filament/View.h>
#include <unistd.h>
#include <utils/Entity.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "engine/render/Display.h"
#include "engine/render/Shader.h"
#include "engine/render/filament/Border.h"

namespace Ashvane::Engine {

namespace {

filament::SwapChain* MakeTarget(filament::Engine& engine, unsigned long window, int width, int height) {
    constexpr auto Readable = filament::SwapChain::CONFIG_READABLE;
    if (window != 0) return engine.createSwapChain(reinterpret_cast<void*>(window), Readable);
    return engine.createSwapChain(std::uint32_t(width), std::uint32_t(height), Readable);
}

// Suppresses standard output while it exists, since Filament prints a report at every start.
class Hush {
public:
    Hush() {
        std::fflush(stdout);
        m_Output = dup(STDOUT_FILENO);
        const int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
        dup2(nowhere, STDOUT_FILENO);
        close(nowhere);
    }
    ~Hush() {
        std::fflush(stdout);
        dup2(m_Output, STDOUT_FILENO);
        close(m_Output);
    }
    Hush(const Hush&) = delete;
    Hush& operator=(const Hush&) = delete;

private:
    int m_Output = -1;
};

filament::Engine* MakeEngine() {
    const Hush hush;
    // With this extension, post-processing on the software driver shows coloured squares.
    setenv("MESA_EXTENSION_OVERRIDE", "-GL_EXT_shader_framebuffer_fetch", 0);
    return filament::Engine::create(filament::Engine::Backend::OPENGL);
}

}  // namespace

void FilamentDevice::EngineEnd::operator()(filament::Engine* engine) const { filament::Engine::destroy(&engine); }

FilamentDevice::FilamentDevice(bool full, unsigned long window, int width, int height)
    : m_Engine(MakeEngine()),
      m_Renderer(m_Engine->createRenderer(), {m_Engine.get()}),
      m_Target(MakeTarget(*m_Engine, window, width, height), {m_Engine.get()}),
      m_Room(m_Engine->createScene(), {m_Engine.get()}),
      m_Shaders(*m_Engine, full),
      m_Textures(*m_Engine),
      m_Figures(m_Shaders, m_Textures, *m_Room),
      m_Effects(m_Shaders, m_Textures, *m_Room, Shaders::Name::Paint),
      m_Overlay(m_Shaders, m_Textures),
      m_Sun(*m_Engine) {
    if (!full) m_Light.emplace(m_Shaders, m_Textures, *m_Room, m_Overlay.Scene());
    m_WarmUp.emplace(m_Shaders, m_Textures, *m_Room);
}

FilamentDevice::~FilamentDevice() {
    for (filament::Fence* frame : m_Frames) filament::Fence::waitAndDestroy(frame);
    m_Engine->flushAndWait();
}

// Our shaders have their own lights; Filament's sun only casts the shadows.
void FilamentDevice::ShineSun(const FrameData& drawn) {
    using Light = filament::LightManager;
    Light& lights = m_Engine->getLightManager();
    const utils::Entity sun = utils::Entity::import(m_Sun.Id());
    if (!lights.hasComponent(sun)) {
        // Filament's default size of the shadow map, 1024, gives shadows soft edges.
        Light::Builder(Light::Type::DIRECTIONAL).castShadows(true).build(*m_Engine, sun);
        m_Sun.Enter(*m_Room);
    }
    const Vector3 direction = Mirrored(drawn.SceneSun.Direction);
    lights.setDirection(lights.getInstance(sun), {direction.x, direction.y, direction.z});
}

void FilamentDevice::Render(const FrameData& drawn, Pixels* into) {
    WaitForRoom();
    m_Figures.Show(drawn);
    m_Effects.Show(drawn.World);
    m_Overlay.Show(drawn.Overlay, drawn.Width, drawn.Height);
    filament::RenderTarget* const target = m_Light ? m_Light->Prepare(drawn) : nullptr;
    while (m_Views.size() < drawn.Cameras.size())
        m_Views.emplace_back(m_Shaders, m_Textures, *m_Room, int(m_Views.size()));
    for (std::size_t i = 0; i < drawn.Cameras.size(); i++) m_Views[i].Aim(drawn, target);
    m_Painted = {int(drawn.World.Batches().size() + drawn.Overlay.Batches().size()),
                 int(drawn.World.Vertices().size() + drawn.Overlay.Vertices().size())};
    m_Textures.DropUnused();
    if (m_Shaders.Full()) ShineSun(drawn);
    BindUniformsAnew();

    const Color back = m_Shaders.Full() ? drawn.Background : ToSrgb(drawn.Background);
    m_Renderer->setClearOptions({{back.r, back.g, back.b, 1}, true, true});
    while (!m_Renderer->beginFrame(m_Target.get())) m_Engine->flushAndWait();
    for (std::size_t i = 0; i < drawn.Cameras.size(); i++) m_Views[i].Draw(*m_Renderer);
    m_Renderer->render(&m_Overlay.View());
    if (into != nullptr) ReadBack(*into);
    m_Renderer->endFrame();
    m_Frames.push_back(m_Engine->createFence());
    if (m_WarmUp && !m_WarmUp->Step()) m_WarmUp.reset();
}

// Works around a conflict of Mesa and Filament. When a uniform buffer that a shader has just read is deleted, Mesa also
// unbinds the buffer that is written next. Filament doesn't notice it, so its next upload fails and everything drawn
// with that buffer stays black. Creating and deleting a buffer here makes their states agree again.
void FilamentDevice::BindUniformsAnew() { const auto spare = m_Shaders.Make(Shaders::Name::Outline); }

// Prepares at most one frame while the previous one is being drawn. More would only add delay.
void FilamentDevice::WaitForRoom() {
    m_FrameTiming.BeginFrame();
    for (; m_Frames.size() > 1; m_Frames.pop_front()) filament::Fence::waitAndDestroy(m_Frames.front());
    m_FrameTiming.Waited();
    if (m_Light && m_FrameTiming.TooSlow()) m_Light->Simplify();
}

void FilamentDevice::ReadBack(Pixels& into) {
    using filament::backend::PixelBufferDescriptor, filament::backend::PixelDataFormat,
        filament::backend::PixelDataType;
    const std::span<Rgba> texels = into.ChangeAll();
    m_Renderer->readPixels(
        0, 0, std::uint32_t(into.Width()), std::uint32_t(into.Height()),
        PixelBufferDescriptor(texels.data(), texels.size_bytes(), PixelDataFormat::RGBA, PixelDataType::UBYTE));
}

Pixels FilamentDevice::Capture(const FrameData& drawn) {
    Pixels picture(drawn.Width, drawn.Height);
    Render(drawn, &picture);
    m_Engine->flushAndWait();
    for (Rgba& texel : picture.ChangeAll()) texel |= 0xFF000000;
    return picture;
}

std::unique_ptr<RenderDevice> OpenDisplay(Graphics graphics, unsigned long window, int width, int height) {
    if (graphics == Graphics::None) return nullptr;
    return std::make_unique<FilamentDevice>(graphics == Graphics::Hardware, window, width, height);
}

}  // namespace Ashvane::Engine
