#pragma once

#include <cstdint>
#include <span>
#include <utility>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Tracked.h"

namespace Ashvane::Engine {

// One texel or vertex colour: red in the lowest byte, alpha in the highest, as monitors show it.
using Rgba = std::uint32_t;
constexpr Rgba ToRgba(Color color) {
    const auto byte = [](float part) { return Rgba(Clamp01(part) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

// A picture in memory, top row first. Alpha isn't premultiplied.
class Pixels : public Tracked {
public:
    Pixels() = default;
    Pixels(int width, int height, bool shrinks = false)
        : m_Width(width), m_Height(height), m_Shrinks(shrinks), m_Texels(std::size_t(width) * height) {}

    int Width() const { return m_Width; }
    int Height() const { return m_Height; }
    bool Shrinks() const { return m_Shrinks; }  // often drawn smaller, so that the renderer needs mipmaps
    std::span<const Rgba> Texels() const { return m_Texels; }
    std::span<const Rgba> Row(int row) const { return Texels().subspan(std::size_t(row) * m_Width, m_Width); }

    // Gives access for writing and marks the rows as changed, so that the renderer uploads them with the next frame.
    std::span<Rgba> ChangeRow(int row);
    std::span<Rgba> ChangeAll();

    // Takes over the texels, but keeps its identity, so that everything that shows this picture shows the new ones.
    void Take(Pixels other);

    // Rows that were changed since the renderer last uploaded them.
    struct Rows {
        int First = 0, End = 0;
    };
    Rows TakeChanged() const { return std::exchange(m_Changed, {}); }

    // One size of the picture as the renderer uploads it, with premultiplied alpha, so that transparent texels add no
    // colour to mipmaps and filtered edges.
    struct Layer {
        int Width = 0, Height = 0;
        std::vector<Rgba> Texels;
    };
    // The rows, and the mipmaps of a picture that shrinks, which needs all rows for them.
    std::vector<Layer> TakeLayers(Rows rows) const;
    void PrepareLayers() { m_Layers = TakeLayers({0, m_Height}); }  // so that the next `TakeLayers` takes no time

private:
    int m_Width = 0, m_Height = 0;
    bool m_Shrinks = false;
    std::vector<Rgba> m_Texels;
    mutable Rows m_Changed;
    mutable std::vector<Layer> m_Layers;  // prepared ones of the whole picture
};

}  // namespace Ashvane::Engine
