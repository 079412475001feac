/*
 * Draws the rebirth effect from the shared render data. Prepare gives the scan's centre and
 * distance to the full-screen material and stores the intensity that Change then uses for each
 * figure, so it has to run first. Figures are darkened and outlined, while the hero's renderers,
 * recognised by their ids, get only a brighter outline. The returned Active flag tells whether the
 * effect is on.
 */
#include "ui/transitions/RebirthMoment.h"

#include <algorithm>
#include <memory>

#include "engine/base/PerWorld.h"
#include "engine/base/Text.h"
#include "engine/render/FrameData.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/render/ScreenPass.h"
#include "ui/RebirthMonmentRenderData.h"

namespace Ashvane {

namespace {

constexpr Engine::Color Night{0.007f, 0.006f, 0.024f, 1};  // the same colour as the background of the rebirth screen
constexpr Engine::Color Edge{0.50f, 0.20f, 0.048f, 1};
constexpr Engine::Color HeroEdge{1, 0.57f, 0.13f, 1};

}  // namespace

class RebirthMoment : public Engine::ScreenPass {
    bool Prepare(Engine::Material& fullScreen) override {
        const auto& moment = Engine::PerWorld<RebirthMonmentRenderData>();
        const Engine::Vector3 center = moment.ScanCenter;
        const bool scans = moment.ScanDistance != RebirthMonmentRenderData::NoScan;
        fullScreen.Set(Engine::NameHash("_Center"), Engine::Vector4{center.x, center.y, center.z, 0});
        // NoScan is a marker and not a distance, so it is replaced by 0 before it reaches the
        // shader.
        fullScreen.Set(Engine::NameHash("_Distance"), scans ? moment.ScanDistance : 0);
        fullScreen.Set(Engine::NameHash("_Width"), 1.2f);
        fullScreen.Set(Engine::NameHash("_EdgeColor"), Engine::Color{1, 0.76f, 0.39f, 1});
        // RebirthSchema's fades overshoot by up to one frame's step. From 0.99, a frame of 0.02 s
        // leads to 1.03, which becomes 1 here.
        m_Intensity = Engine::Clamp01(moment.EdgeOnlyIntensity);
        return moment.Active;
    }

    void Change(Engine::Figure& figure) override {
        const auto& hero = Engine::PerWorld<RebirthMonmentRenderData>().Renders;
        // The hero returns early and so keeps his own surface colours while all around him goes
        // dark.
        if (std::ranges::count(hero, figure.Id, &Engine::Ref<Engine::Renderer>::Id) > 0) return Draw(figure, HeroEdge);
        for (Engine::Surface& surface : figure.Surfaces) {
            // The colour is replaced at once, but the strength only ever rises: an alpha of 0.8
            // stays 0.8 at intensity 0.5. At intensity 0 the alpha is left as it was.
            surface.Warning = {Night.r, Night.g, Night.b, std::max(surface.Warning.a, m_Intensity)};
        }
        Draw(figure, Edge);
    }

    void Draw(Engine::Figure& figure, Engine::Color edge) const {
        // The outline is set on the first surface alone, so a figure without surfaces has to be
        // left out before front is called.
        if (figure.Surfaces.empty()) return;
        Engine::Surface& surface = figure.Surfaces.front();
        // A transparent figure gets no outline: the one around its back would be visible through it.
        const bool isClear = surface.Way == Engine::Surface::Kind::Fading;
        // Blends from the figure's own outline: intensity 0 leaves it unchanged and 1 gives the
        // full edge colour.
        if (!isClear) surface.Outline = Lerp(surface.Outline, edge, m_Intensity);
    }

    float m_Intensity = 0;
};

void AddRebirthMoment() { Engine::AddScreenPass("", std::make_unique<RebirthMoment>()); }

}  // namespace Ashvane
