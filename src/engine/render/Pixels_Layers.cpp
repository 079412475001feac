#include <algorithm>
#include <array>
#include <cstddef>

#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

namespace {

using Layer = Pixels::Layer;

constexpr Rgba Channels = 0x00FF00FF;  // every other channel: both functions work on two at a time

Rgba Premultiplied(Rgba texel) {
    const Rgba alpha = texel >> 24;
    const auto multiplied = [alpha](Rgba channels) {  // and divided by 255, rounded
        const Rgba product = channels * alpha + 0x00800080;
        return (product + (product >> 8 & Channels)) >> 8 & Channels;
    };
    return multiplied(texel & Channels) | multiplied(texel >> 8 & 0xFF) << 8 | alpha << 24;
}

Rgba Mean(const std::array<Rgba, 4>& texels) {
    Rgba even = 0x00020002, odd = even;  // rounds
    for (const Rgba texel : texels) {
        even += texel & Channels;
        odd += texel >> 8 & Channels;
    }
    return (even >> 2 & Channels) | (odd >> 2 & Channels) << 8;
}

// Makes the next mipmap: each texel is the mean of four. The driver would have to compile a shader for this, which
// takes longer than scaling all pictures here.
Layer Halved(const Layer& layer) {
    Layer half{std::max(layer.Width / 2, 1), std::max(layer.Height / 2, 1), {}};
    half.Texels.reserve(std::size_t(half.Width) * std::size_t(half.Height));
    const auto width = std::size_t(layer.Width);
    // The distances to the neighbours. A side of a single texel has none.
    const std::size_t right = layer.Width > 1 ? 1 : 0, below = layer.Height > 1 ? width : 0;
    for (int y = 0; y < half.Height; y++) {
        const Rgba* texel = layer.Texels.data() + 2 * width * std::size_t(y);
        for (int x = 0; x < half.Width; x++, texel += 2) {
            half.Texels.push_back(Mean({texel[0], texel[right], texel[below], texel[below + right]}));
        }
    }
    return half;
}

}  // namespace

std::vector<Layer> Pixels::TakeLayers(Rows rows) const {
    if (!m_Layers.empty()) return std::exchange(m_Layers, {});
    if (m_Shrinks) rows = {0, m_Height};
    const auto width = std::size_t(m_Width);
    const auto changed = Texels().subspan(width * std::size_t(rows.First), width * std::size_t(rows.End - rows.First));
    std::vector<Layer> layers{{m_Width, rows.End - rows.First, std::vector<Rgba>(changed.size())}};
    std::ranges::transform(changed, layers[0].Texels.begin(), Premultiplied);
    while (m_Shrinks && std::max(layers.back().Width, layers.back().Height) > 1) {
        layers.push_back(Halved(layers.back()));
    }
    return layers;
}

}  // namespace Ashvane::Engine
