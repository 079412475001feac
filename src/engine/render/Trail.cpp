/*
 * Records where an object was and turns these points into a strip of triangles that faces the
 * camera. `Advance` ages the points and adds the newest; `Fill` only reads them. Enabling starts
 * with no points, so that no band reaches back to where the object was disabled.
 */
#include "engine/render/Trail.h"

#include <array>

#include "engine/render/DrawList.h"
#include "engine/scene/LiveList.h"
#include "engine/scene/Transform.h"

namespace Ashvane::Engine {

void Trail::OnEnable() {
    LiveList<Trail>::Enter(*this);
    Clear();
}

void Trail::OnDisable() { LiveList<Trail>::Leave(*this); }
void Trail::Clear() { m_Points.clear(); }

void Trail::Advance(float seconds) {
    for (Point& point : m_Points) point.Age += seconds;
    std::erase_if(m_Points, [this](const Point& point) { return point.Age >= Life; });
    // Added after the ageing, so that the newest point has age 0 and the band begins at the
    // object.
    m_Points.push_back({GetTransform().Position(), 0});
}

void Trail::Fill(DrawList& paint, Vector3 camera) const {
    if (m_Points.size() < 2) return;
    std::vector<DrawList::Vertex> vertices;
    std::vector<std::uint32_t> indices;
    for (std::size_t i = 0; i < m_Points.size(); i++) {
        const Point& point = m_Points[i];
        const Vector3 ahead =
            m_Points[std::min(i + 1, m_Points.size() - 1)].Position - m_Points[i > 0 ? i - 1 : 0].Position;
        const float left = 1 - point.Age / Life;
        const Vector3 side = Normalize(Cross(ahead, camera - point.Position)) * (Width / 2 * left);
        const Rgba tint = ToRgba({Tint.r, Tint.g, Tint.b, Tint.a * left});
        vertices.push_back({point.Position + side, {}, tint});
        vertices.push_back({point.Position - side, {}, tint});
        if (i == 0) continue;
        // Point i owns vertices 2i and 2i + 1. For i = 1 the two triangles are 0, 1, 2 and 1, 3,
        // 2.
        const auto last = std::uint32_t(2 * i);
        for (const std::uint32_t corner : {last - 2, last - 1, last, last - 1, last + 1, last})
            indices.push_back(corner);
    }
    paint.Use(nullptr);
    paint.AddTriangles(vertices, indices);
}

}  // namespace Ashvane::Engine
