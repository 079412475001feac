#include "engine/ui/Image.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/ui/Brush.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane::Engine {

namespace {

// The four lines that divide a picture with borders in one direction: positions in the rectangle and in the texture.
struct Lines {
    std::array<float, 4> Edges{}, Texels{};
    int Count = 0;

    void Add(float edge, float texel) { Edges[Count] = edge, Texels[Count++] = texel; }

    void Cut(float end) {  // cuts off everything beyond `end`
        while (Count > 1 && Edges[Count - 2] >= end) Count--;
        if (Count < 2) return;  // `end` is so near to the first line that a float can't tell them apart
        const float before = Edges[Count - 2], part = (end - before) / (Edges[Count - 1] - before);
        Texels[Count - 1] = std::lerp(Texels[Count - 2], Texels[Count - 1], part);
        Edges[Count - 1] = end;
    }
};

// Borders keep their size, and shrink only when the rectangle is too small for both.
Lines Across(float start, float length, float before, float after, float texels) {
    Lines lines;
    lines.Add(start, 0);
    if (before + after > 0 && texels > 0) {
        const float shrink = std::min(1.0f, length / (before + after));
        lines.Add(start + before * shrink, before / texels);
        lines.Add(start + length - after * shrink, 1 - after / texels);
    }
    lines.Add(start + length, 1);
    return lines;
}

}  // namespace

void Image::SetNativeSize() {
    RectTransform* const transform = RectTransform::Of(&GetTransform());
    const Sprite* const shown = Override ? Override.Get() : Picture.Get();
    if (transform == nullptr || shown == nullptr) return;
    transform->AnchorMax = transform->AnchorMin;
    transform->Size = shown->Size();
}

void Image::Draw(Brush& brush) {
    const float fill = Clamp01(Fill);
    if (fill == 0 || Shown().a <= 0) return;
    const Sprite* const shown = Override ? Override.Get() : Picture.Get();
    brush.Use(shown != nullptr ? &shown->Picture() : nullptr);
    if (Mode == FillMode::Round && fill < 1) {
        DrawRound(brush, fill);
    } else {
        DrawGrid(brush, shown, fill);
    }
}

void Image::DrawGrid(Brush& brush, const Sprite* shown, float fill) const {
    const Rect area = Area();
    if (area.Width <= 0 || area.Height <= 0) return;
    const Vector4 border = shown != nullptr ? shown->Border : Vector4{};  // x, y, z, w: left, bottom, right, top
    const Vector2 texels = shown != nullptr ? shown->Size() : Vector2{};
    Lines columns = Across(area.X, area.Width, border.x, border.z, texels.x);
    Lines rows = Across(area.Y, area.Height, border.y, border.w, texels.y);
    if (Mode == FillMode::Horizontal) columns.Cut(area.X + area.Width * fill);
    if (Mode == FillMode::Vertical) rows.Cut(area.Y + area.Height * fill);

    std::array<DrawList::Vertex, 16> corners;
    std::array<std::uint32_t, 54> indices;
    std::size_t count = 0, ends = 0;
    const Rgba tint = ToRgba(Shown());
    for (int y = 0; y < rows.Count; y++) {
        for (int x = 0; x < columns.Count; x++) {
            const auto corner = std::uint32_t(count);
            corners[count++] = {
                brush.At(columns.Edges[x], rows.Edges[y]), {columns.Texels[x], 1 - rows.Texels[y]}, tint};
            if (x == 0 || y == 0) continue;
            const auto below = corner - std::uint32_t(columns.Count);
            for (const std::uint32_t end : {below - 1, below, corner, below - 1, corner, corner - 1}) {
                indices[ends++] = end;
            }
        }
    }
    brush.Into().AddTriangles(std::span(corners).first(count), std::span(indices).first(ends));
}

// Draws a triangle fan around the middle. Ignores the sprite's borders.
void Image::DrawRound(Brush& brush, float fill) const {
    const Rect area = Area();
    const Rgba tint = ToRgba(Shown());
    const auto point = [&](float x, float y) {  // relative to the middle; 1 is the edge
        return DrawList::Vertex{brush.At(area.X + area.Width * (1 + x) / 2, area.Y + area.Height * (1 + y) / 2),
                                {(1 + x) / 2, (1 - y) / 2},
                                tint};
    };
    std::array<DrawList::Vertex, 7> corners;
    corners[0] = point(0, 0);
    corners[1] = point(0, 1);
    std::size_t count = 2;
    for (const Vector2 corner : {Vector2{1, 1}, Vector2{1, -1}, Vector2{-1, -1}, Vector2{-1, 1}}) {
        if (fill > 0.125f + 0.25f * float(count - 2)) corners[count++] = point(corner.x, corner.y);
    }
    const float angle = fill * 2 * Pi;
    const Vector2 side{std::sin(angle), std::cos(angle)};
    const float reach = 1 / std::max(std::abs(side.x), std::abs(side.y));
    corners[count++] = point(side.x * reach, side.y * reach);

    std::array<std::uint32_t, 15> indices;
    std::size_t ends = 0;
    for (std::uint32_t i = 2; i < count; i++) {
        for (const std::uint32_t end : {0u, i - 1, i}) indices[ends++] = end;
    }
    brush.Into().AddTriangles(std::span(corners).first(count), std::span(indices).first(ends));
}

}  // namespace Ashvane::Engine
