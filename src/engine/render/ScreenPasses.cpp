#include "engine/render/ScreenPasses.h"

#include <array>
#include <cmath>

#include "engine/assets/AssetStore.h"
#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Text.h"
#include "engine/render/FrameData.h"
#include "engine/render/Shader.h"

namespace Ashvane::Engine {

namespace {

constexpr int TintColor = NameHash("_Tint");
constexpr int Center = NameHash("_Center");
constexpr int RingDistance = NameHash("_Distance");
constexpr int Width = NameHash("_Width");
constexpr int EdgeColor = NameHash("_EdgeColor");
constexpr int GroundHeight = NameHash("_GroundHeight");

// Draws a ring as a bright line with a short glow outside and a long one inside.
void AddRing(const Material& values, DrawList& paint) {
    constexpr int Corners = 64;
    constexpr float Line = 0.16f, Before = 0.5f;  // metres
    const Vector4 center = values.Value(Center);
    const float radius = values.Number(RingDistance), width = std::max(values.Number(Width), 0.5f);
    const Color edge = values.Tint(EdgeColor);
    const Color light = Lerp(edge, Color{1, 1, 1, edge.a}, 0.6f);
    const auto at = [&](int corner, float distance) {
        const float angle = float(corner) * 2 * Pi / Corners;
        const float height = Shader::GlobalNumber(GroundHeight) + 0.05f;
        return Vector3{center.x + std::cos(angle) * distance, height, center.z + std::sin(angle) * distance};
    };
    const auto faint = [&](float share) { return ToRgba({edge.r, edge.g, edge.b, edge.a * share}); };
    paint.Use(nullptr);
    const auto band = [&](float outer, Rgba outside, float inner, Rgba inside) {
        if (outer <= 0) return;
        inner = std::max(inner, 0.0f);
        for (int i = 0; i < Corners; i++) {
            paint.AddQuad({{{at(i, outer), {}, outside},
                            {at(i + 1, outer), {}, outside},
                            {at(i + 1, inner), {}, inside},
                            {at(i, inner), {}, inside}}});
        }
    };
    band(radius + Before, faint(0), radius, faint(0.22f));
    band(radius, ToRgba(light), radius - Line, ToRgba(light));
    band(radius - Line, faint(0.16f), radius - Line - width, faint(0));
}

}  // namespace

void AddScreenPass(std::string_view materialAddress, std::unique_ptr<ScreenPass> pass) {
    PerWorld<ScreenPasses>().Add(materialAddress, std::move(pass));
}

void ScreenPasses::Add(std::string_view materialAddress, std::unique_ptr<ScreenPass> pass) {
    AssetStore& store = PerWorld<AssetStore>();
    Entry& entry = m_Entries.emplace_back();
    entry.Pass = std::move(pass);
    Asset* const held = store.Hold(materialAddress);
    if (const auto* material = dynamic_cast<const Material*>(held)) entry.Values = *material;
    if (held != nullptr) store.Release(*held);
}

void ScreenPasses::Fill(FrameData& frame) {
    for (Entry& entry : m_Entries) {
        bool drawn = false;
        Guard::Run([&] { drawn = entry.Pass->Prepare(entry.Values); });
        if (!drawn) continue;
        for (Figure& figure : frame.Figures) entry.Pass->Change(figure);
        if (entry.Values.Number(RingDistance) > 0) AddRing(entry.Values, frame.World);
        if (entry.Values.Tint(TintColor).a <= 0) continue;
        frame.Overlay.Use(nullptr);
        frame.Overlay.AddRect({0, 0, float(frame.Width), float(frame.Height)}, {0, 0, 1, 1},
                              ToRgba(entry.Values.Tint(TintColor)));
    }
}

}  // namespace Ashvane::Engine
