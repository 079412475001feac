#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

// Textured, coloured triangles, drawn in the order they were added. For the UI and debug windows (in pixels from the
// lower left corner, z is 0), and for particles and trails (in world units).
class DrawList {
public:
    struct Vertex {
        Vector3 Position;
        Vector2 Texel;  // (0, 0) is the picture's upper left corner, (1, 1) its lower right one
        Rgba Tint = 0xFFFFFFFF;
    };
    struct Batch {  // triangles with the same picture and clip
        Ref<const Pixels> Picture;
        std::optional<Rect> Clip;
        int FirstIndex = 0, IndexCount = 0;
    };

    // Sets picture and clip for everything that is added afterwards. Without a picture only the tint is drawn; the clip
    // is in pixels.
    void Use(const Pixels* picture, std::optional<Rect> clip = {});

    void AddQuad(const std::array<Vertex, 4>& corners);  // corners in order around the quad, in either direction
    void AddTriangles(std::span<const Vertex> vertices, std::span<const std::uint32_t> indices);
    // `texels`: the part of the picture, as fractions from its upper left corner.
    void AddRect(Rect area, Rect texels, Rgba tint);

    const std::vector<Vertex>& Vertices() const { return m_Vertices; }
    const std::vector<std::uint32_t>& Indices() const { return m_Indices; }
    const std::vector<Batch>& Batches() const { return m_Batches; }
    void Clear();  // keeps the memory for reuse

private:
    std::vector<Vertex> m_Vertices;
    std::vector<std::uint32_t> m_Indices;
    std::vector<Batch> m_Batches;
};

}  // namespace Ashvane::Engine
