#include "engine/render/filament/Textures.h"

#include <backend/PixelBufferDescriptor.h>
#include <filament/Engine.h>
#include <filament/Texture.h>

#include <algorithm>
#include <array>
#include <bit>

#include "engine/render/filament/Upload.h"

namespace Ashvane::Engine {

namespace {

using filament::Texture;

// Premultiplies alpha, so that transparent texels add no colour to mipmaps and filtered edges.
Rgba Multiplied(Rgba texel) {
    const Rgba alpha = texel >> 24;
    if (alpha == 255) return texel;
    const auto part = [&](int shift) { return ((texel >> shift & 255) * alpha + 127) / 255 << shift; };
    return part(0) | part(8) | part(16) | alpha << 24;
}

struct Layer {
    int Width = 0, Height = 0;
    std::vector<Rgba> Texels;
};

// Works on two channels at a time: a sum of four bytes fits into the 16 bits of each.
Rgba Mean(const std::array<Rgba, 4>& texels) {
    constexpr Rgba Channels = 0x00FF00FF, Rounding = 0x00020002;
    Rgba even = Rounding, odd = Rounding;
    for (const Rgba texel : texels) {
        even += texel & Channels;
        odd += texel >> 8 & Channels;
    }
    return (even >> 2 & Channels) | (odd >> 2 & Channels) << 8;
}

// Makes the next mipmap level: each texel is the mean of four. The driver would have to compile a shader for this,
// which takes longer than scaling all pictures here.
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

Pixels Textures::OneWhite() {
    Pixels white(1, 1);
    white.ChangeRow(0)[0] = 0xFFFFFFFF;
    return white;
}

const Textures::Kept& Textures::Of(const Pixels* wanted) {
    const Pixels& pixels = wanted != nullptr && wanted->Width() > 0 ? *wanted : m_White;
    Kept& kept = m_Kept[pixels.InstanceId()];
    Pixels::Rows changed = pixels.TakeChanged();
    const bool fits = kept.Texture && kept.Texture->getWidth() == std::size_t(pixels.Width()) &&
                      kept.Texture->getHeight() == std::size_t(pixels.Height());
    if (!fits) {
        const auto longer = std::uint32_t(std::max(pixels.Width(), pixels.Height()));
        kept.Source = &pixels;
        kept.Number = ++m_Made;
        kept.Texture = {Texture::Builder()
                            .width(std::uint32_t(pixels.Width()))
                            .height(std::uint32_t(pixels.Height()))
                            .levels(pixels.Shrinks() ? std::uint8_t(std::bit_width(longer)) : 1)
                            .format(Texture::InternalFormat::RGBA8)
                            .build(m_Engine),
                        {&m_Engine}};
        changed = {0, pixels.Height()};
    }
    if (changed.First < changed.End) Take(*kept.Texture, pixels, changed);
    return kept;
}

void Textures::Take(Texture& texture, const Pixels& pixels, Pixels::Rows rows) {
    if (pixels.Shrinks()) rows = {0, pixels.Height()};  // mipmaps are made from the whole picture
    const auto width = std::size_t(pixels.Width());
    const auto changed =
        pixels.Texels().subspan(width * std::size_t(rows.First), width * std::size_t(rows.End - rows.First));
    Layer layer{pixels.Width(), rows.End - rows.First, std::vector<Rgba>(changed.size())};
    std::ranges::transform(changed, layer.Texels.begin(), Multiplied);
    for (std::size_t level = 0; level < texture.getLevels(); level++) {
        Layer smaller = level + 1 < texture.getLevels() ? Halved(layer) : Layer();
        const auto first = std::uint32_t(level == 0 ? rows.First : 0);
        texture.setImage(m_Engine, level, 0, first, std::uint32_t(layer.Width), std::uint32_t(layer.Height),
                         Upload<filament::backend::PixelBufferDescriptor>(std::move(layer.Texels),
                                                                          Texture::Format::RGBA, Texture::Type::UBYTE));
        layer = std::move(smaller);
    }
}

void Textures::DropUnused() {
    std::erase_if(m_Kept, [](const auto& entry) { return !entry.second.Source; });
}

}  // namespace Ashvane::Engine
