#include "engine/render/RenderWorld.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/base/PerWorld.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/GatherLights.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/RenderDevice.h"
#include "engine/render/Renderer.h"
#include "engine/render/ScreenPasses.h"
#include "engine/render/Shader.h"
#include "engine/render/Trail.h"
#include "engine/render/VolumeSettings.h"
#include "engine/scene/LiveList.h"
#include "engine/scene/Transform.h"

namespace Ashvane::Engine {

namespace {

constexpr Color Night{0.063f, 0.059f, 0.137f, 1};  // background colour around the rooms

// Characters are lit by the character lights.
bool IsCharacter(int layer) {
    static constexpr std::array Names{"Player", "Monster"};
    return std::ranges::any_of(Names, [&](const char* name) { return LayerIndex(name) == layer; });
}

bool IsHero(const Figure& figure, float ground) {
    return figure.Layer == LayerIndex("Player") && !figure.Bones.empty() && StandsInRoom(figure, ground);
}

// Monsters don't hide the hero: his silhouette shows through them. A hero who fades or dissolves has none.
Color SilhouetteOf(const Figure& figure, float ground) {
    constexpr Color Gold{1, 0.76f, 0.3f, 1};
    const auto isSolid = [](const Surface& look) { return look.Way == Surface::Kind::Solid; };
    return IsHero(figure, ground) && std::ranges::all_of(figure.Surfaces, isSolid) ? ToLinear(Gold) : Color{0, 0, 0, 0};
}

float Largest(Vector3 size) { return std::max({std::abs(size.x), std::abs(size.y), std::abs(size.z)}); }

// Whether the figure may be visible. May be true for an invisible one, never false for a visible one.
bool Sees(const CameraView& camera, const Figure& figure, float aspect) {
    if ((unsigned(camera.Layers) >> figure.Layer & 1) == 0) return false;
    const Bounds& reach = figure.Shape->Reach;
    const Vector3 middle = Inverse(camera.Rotation) * (TransformPoint(figure.World, reach.Center) - camera.Position);
    const float size = Largest(TransformVector(figure.World, {1, 1, 1})) * Length(reach.Extents) * 2;
    if (middle.z < -size) return false;
    const float half = camera.FieldOfView > 0
                           ? std::tan(camera.FieldOfView / 2 * DegreesToRadians) * std::max(middle.z, 0.0f)
                           : camera.Height / 2;
    return std::abs(middle.x) < half * aspect + size && std::abs(middle.y) < half + size;
}

template <class T> T Known(const std::optional<T>& effect) { return effect ? *effect : T(); }

}  // namespace

void RenderWorld::Advance(float seconds) {
    for (ParticleSystem* particles : LiveList<ParticleSystem>::All()) particles->Advance(seconds);
    for (Trail* trail : LiveList<Trail>::All()) trail->Advance(seconds);
}

DrawList& RenderWorld::Backdrop(const Camera& camera) { return m_Backdrops[camera.InstanceId()]; }

void RenderWorld::Draw(RenderDevice& device) {
    device.Draw(Gather());
    ClearPaint();
}

Pixels RenderWorld::Capture(RenderDevice& device) {
    Pixels picture = device.Capture(Gather());
    ClearPaint();
    return picture;
}

void RenderWorld::ClearPaint() {
    m_Frame.Overlay.Clear();
    m_Room.Clear();
    m_Backdrops.clear();
}

const FrameData& RenderWorld::Gather() {
    m_Frame.Width = Screen::Width();
    m_Frame.Height = Screen::Height();
    m_Frame.Background = ToLinear(Night);
    m_Frame.Ground = Shader::GlobalNumber(NameHash("_GroundHeight"));
    GatherLights(m_Frame);
    GatherFigures();
    GatherCameras();
    GatherEffects();
    return m_Frame;
}

void RenderWorld::GatherFigures() {
    std::size_t count = 0;
    for (Renderer* renderer : LiveList<Renderer>::All()) {
        if (renderer->ShownModel() == nullptr || renderer->ShownModel()->Meshes.empty()) continue;
        if (count == m_Frame.Figures.size()) m_Frame.Figures.emplace_back();
        Figure& figure = m_Frame.Figures[count++];
        renderer->Fill(figure);
        figure.OwnLight = IsCharacter(figure.Layer);
        figure.SeeThrough = figure.Layer == LayerIndex("Monster");
        figure.Silhouette = SilhouetteOf(figure, m_Frame.Ground);
        for (Surface& look : figure.Surfaces) {
            if (!DrawOutline) look.Outline = {0, 0, 0, 0};
        }
    }
    m_Frame.Figures.resize(count);
    OpenAroundHero();
}

// Makes fading pillars fully transparent where they hide the hero, so that they don't darken the hero. Pillars that
// have only begun to fade open a little.
void RenderWorld::OpenAroundHero() {
    const auto hero =
        std::ranges::find_if(m_Frame.Figures, [&](const Figure& figure) { return IsHero(figure, m_Frame.Ground); });
    if (hero == m_Frame.Figures.end()) return;
    const Vector3 middle = TransformPoint(hero->World, hero->Shape->Reach.Center);
    for (Figure& figure : m_Frame.Figures) {
        if (figure.Layer != LayerIndex("Pillar")) continue;
        for (Surface& look : figure.Surfaces) {
            if (look.Way != Surface::Kind::Fading) continue;
            look.Opening = {middle.x, middle.y, middle.z, Clamp01(2 - 2 * look.Tint.a)};
        }
    }
}

void RenderWorld::GatherCameras() {
    const float aspect = float(m_Frame.Width) / float(std::max(m_Frame.Height, 1));
    m_Frame.Cameras.clear();
    for (const Camera* camera : LiveList<Camera>::All()) {
        CameraView view{camera->GetTransform().Position(),
                        camera->GetTransform().Rotation(),
                        camera->Orthographic ? 0 : camera->ShownFieldOfView(),
                        Camera::CanvasHeight(),
                        camera->Layers.Mask,
                        {}};
        if (const auto backdrop = m_Backdrops.find(camera->InstanceId()); backdrop != m_Backdrops.end()) {
            view.Backdrop = std::move(backdrop->second);
        }
        const bool useful =
            !view.Backdrop.Indices().empty() ||
            std::ranges::any_of(m_Frame.Figures, [&](const Figure& figure) { return Sees(view, figure, aspect); });
        if (useful || m_Frame.Cameras.empty()) m_Frame.Cameras.push_back(std::move(view));
    }
    // Without a camera, shows the background instead of the last frame.
    if (m_Frame.Cameras.empty()) m_Frame.Cameras.emplace_back();
}

void RenderWorld::GatherEffects() {
    m_Frame.World = m_Room;
    const CameraView& camera = m_Frame.Cameras.front();
    for (const ParticleSystem* particles : LiveList<ParticleSystem>::All()) {
        particles->Fill(m_Frame.World, camera.Rotation);
    }
    for (const Trail* trail : LiveList<Trail>::All()) trail->Fill(m_Frame.World, camera.Position);
    PerWorld<ScreenPasses>().Fill(m_Frame);

    m_Frame.Effects = {};
    for (const VolumeSettings* volume : LiveList<VolumeSettings>::All()) {
        if (!volume->Profile) continue;
        const PostProfile& profile = *volume->Profile;
        m_Frame.Effects = {Known(profile.Bloom), Known(profile.LiftGammaGain), Known(profile.ColorAdjustments)};
        break;
    }
}

}  // namespace Ashvane::Engine
