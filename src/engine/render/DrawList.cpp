/*
 * Collects triangles in three lists that belong together: vertices, indices into them, and batches
 * that each cover a run of indices with one picture and clip. Use opens a batch when either
 * changes; the Add methods all end in AddTriangles, which extends the last one.
 */
#include "engine/render/DrawList.h"

namespace Ashvane::Engine {

namespace {

bool Same(const std::optional<Rect>& a, const std::optional<Rect>& b) {
    if (!a || !b) return a.has_value() == b.has_value();
    return a->X == b->X && a->Y == b->Y && a->Width == b->Width && a->Height == b->Height;
}

}  // namespace

void DrawList::Use(const Pixels* picture, std::optional<Rect> clip) {
    const Ref<const Pixels> wanted(picture);
    if (!m_Batches.empty()) {
        Batch& last = m_Batches.back();
        if (last.Picture == wanted && Same(last.Clip, clip)) return;
        // A batch that got no triangles is dropped, so repeated calls of Use leave no empty ones
        // between the others.
        if (last.IndexCount == 0) m_Batches.pop_back();
    }
    m_Batches.push_back({wanted, clip, int(m_Indices.size()), 0});
}

void DrawList::AddQuad(const std::array<Vertex, 4>& corners) {
    static constexpr std::array<std::uint32_t, 6> TwoTriangles{0, 1, 2, 0, 2, 3};
    AddTriangles(corners, TwoTriangles);
}

void DrawList::AddTriangles(std::span<const Vertex> vertices, std::span<const std::uint32_t> indices) {
    if (m_Batches.empty()) Use(nullptr);
    const auto first = std::uint32_t(m_Vertices.size());
    m_Vertices.insert(m_Vertices.end(), vertices.begin(), vertices.end());
    // Callers count from 0 within their own vertices: after 4 earlier vertices, a quad's 0, 1, 2
    // become 4, 5, 6.
    for (const std::uint32_t index : indices) m_Indices.push_back(first + index);
    m_Batches.back().IndexCount += int(indices.size());
}

void DrawList::AddRect(Rect area, Rect texels, Rgba tint) {
    const float right = area.X + area.Width, top = area.Y + area.Height;
    const float texelRight = texels.X + texels.Width, texelBottom = texels.Y + texels.Height;
    // The area's y points up but the picture's points down, so the lower corners take texelBottom.
    AddQuad({{{{area.X, area.Y, 0}, {texels.X, texelBottom}, tint},
              {{right, area.Y, 0}, {texelRight, texelBottom}, tint},
              {{right, top, 0}, {texelRight, texels.Y}, tint},
              {{area.X, top, 0}, {texels.X, texels.Y}, tint}}});
}

void DrawList::Clear() {
    m_Vertices.clear();
    m_Indices.clear();
    m_Batches.clear();
}

}  // namespace Ashvane::Engine
