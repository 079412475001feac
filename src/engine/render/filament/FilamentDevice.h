#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/render/RenderDevice.h"
#include "engine/render/filament/Figures.h"
#include "engine/render/filament/Grading.h"
#include "engine/render/filament/LightPicture.h"
#include "engine/render/filament/Pace.h"

namespace Ashvane::Engine {

class FilamentDevice : public RenderDevice {
public:
    // Without a window: pictures of this size in memory.
    FilamentDevice(bool full, unsigned long window, int width, int height);
    ~FilamentDevice() override;

    void Draw(const Shot& shot) override { Render(shot, nullptr); }
    Pixels Capture(const Shot& shot) override;
    Load LastLoad() const override {
        return {m_Figures.Draws() + m_Painted.Draws, m_Figures.Vertices() + m_Painted.Vertices};
    }

private:
    struct EngineEnd {
        void operator()(filament::Engine* engine) const;
    };
    struct Eye {  // what one camera sees
        Entity Place;
        Grading Colors;
        Owned<filament::View> View;
    };

    void Render(const Shot& shot, Pixels* into);
    void ReadBack(Pixels& into);
    void WaitForRoom();
    void Aim(const Shot& shot);
    void AimOverlay(const Shot& shot);
    void ShineSun(const Shot& shot);
    Eye MakeEye(filament::Scene& scene);

    bool m_Full;
    std::unique_ptr<filament::Engine, EngineEnd> m_Engine;  // ends last
    Owned<filament::Renderer> m_Renderer;
    Owned<filament::SwapChain> m_Target;
    Owned<filament::Scene> m_Scene, m_Top;
    Shaders m_Shaders;
    Textures m_Textures;
    Figures m_Figures;
    PaintLayer m_World, m_Overlay;
    std::optional<LightPicture> m_Light;  // without a graphics processor
    Pace m_Pace;
    Load m_Painted;  // effects and interface
    Entity m_Sun;
    std::vector<Eye> m_Eyes;
    filament::Fence* m_Last = nullptr;  // done when the last frame is drawn
    Eye m_TopEye;
};

}  // namespace Ashvane::Engine
