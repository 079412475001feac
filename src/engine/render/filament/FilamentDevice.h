#pragma once

#include <deque>
#include <memory>
#include <optional>

#include "engine/render/RenderDevice.h"
#include "engine/render/filament/Figures.h"
#include "engine/render/filament/FilamentView.h"
#include "engine/render/filament/FrameTiming.h"
#include "engine/render/filament/SoftwarePicture.h"
#include "engine/render/filament/WarmUp.h"

namespace Ashvane::Engine {

class FilamentDevice : public RenderDevice {
public:
    // When `window` is 0, draws into memory in this size. `full`: the quality for graphics processors.
    FilamentDevice(bool full, unsigned long window, int width, int height);
    ~FilamentDevice() override;

    void Draw(const FrameData& frame) override { Render(frame, nullptr); }
    Pixels Capture(const FrameData& frame) override;
    Load LastLoad() const override {
        return {m_Figures.Draws() + m_Painted.Draws, m_Figures.Vertices() + m_Painted.Vertices};
    }

private:
    struct EngineEnd {
        void operator()(filament::Engine* engine) const;
    };

    void Render(const FrameData& frame, Pixels* into);
    void ReadBack(Pixels& into);
    void WaitForRoom();
    void BindUniformsAnew();
    void ShineSun(const FrameData& frame);

    std::unique_ptr<filament::Engine, EngineEnd> m_Engine;  // declared early, so that it is destroyed late
    Owned<filament::Renderer> m_Renderer;
    Owned<filament::SwapChain> m_Target;
    Owned<filament::Scene> m_Room;
    Shaders m_Shaders;
    Textures m_Textures;
    Figures m_Figures;
    DrawListLayer m_Effects;
    std::deque<FilamentView> m_Views;  // one for each camera
    Overlay m_Overlay;
    std::optional<SoftwarePicture> m_Light;  // only without a graphics processor
    Load m_Painted;                          // load of the effects and the UI
    std::optional<WarmUp> m_WarmUp;
    Entity m_Sun;
    FrameTiming m_FrameTiming;
    std::deque<filament::Fence*> m_Frames;  // one for each unfinished frame, signalled when it has been drawn
};

}  // namespace Ashvane::Engine
