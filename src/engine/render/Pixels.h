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

// A picture in memory, top row first. Alpha isn't multiplied in.
class Pixels : public Tracked {
public:
    Pixels() = default;
    Pixels(int width, int height, bool shrinks = false)
        : m_Width(width), m_Height(height), m_Shrinks(shrinks), m_Texels(std::size_t(width) * height) {}

    int Width() const { return m_Width; }
    int Height() const { return m_Height; }
    bool Shrinks() const { return m_Shrinks; }  // often drawn smaller: the renderer keeps smaller copies for that
    std::span<const Rgba> Texels() const { return m_Texels; }
    std::span<const Rgba> Row(int row) const { return Texels().subspan(std::size_t(row) * m_Width, m_Width); }

    // For writing; what is drawn with this picture shows the change from the next frame on.
    std::span<Rgba> ChangeRow(int row);
    std::span<Rgba> ChangeAll();

    void Take(Pixels other);  // its texels; this stays the same picture to those who show it

    // Rows written since the renderer took them over last.
    struct Rows {
        int First = 0, End = 0;
    };
    Rows TakeChanged() const { return std::exchange(m_Changed, {}); }

private:
    int m_Width = 0, m_Height = 0;
    bool m_Shrinks = false;
    std::vector<Rgba> m_Texels;
    mutable Rows m_Changed;
};

}  // namespace Ashvane::Engine
