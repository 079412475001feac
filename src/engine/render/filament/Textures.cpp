#include "engine/render/filament/Textures.h"

#include <backend/PixelBufferDescriptor.h>
#include <filament/Engine.h>
#include <filament/Texture.h>

#include <algorithm>
#include <bit>

#include "engine/render/filament/Upload.h"

namespace Ashvane::Engine {

namespace {

using filament::Texture;

// Alpha multiplied in: what smaller copies and soft edges are made of then has no colour where nothing is seen.
Rgba Multiplied(Rgba texel) {
    const Rgba alpha = texel >> 24;
    if (alpha == 255) return texel;
    const auto part = [&](int shift) { return ((texel >> shift & 255) * alpha + 127) / 255 << shift; };
    return part(0) | part(8) | part(16) | alpha << 24;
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
    const auto width = std::size_t(pixels.Width());
    const auto changed =
        pixels.Texels().subspan(width * std::size_t(rows.First), width * std::size_t(rows.End - rows.First));
    std::vector<Rgba> texels(changed.size());
    std::ranges::transform(changed, texels.begin(), Multiplied);
    texture.setImage(m_Engine, 0, 0, std::uint32_t(rows.First), std::uint32_t(width),
                     std::uint32_t(rows.End - rows.First),
                     Upload<filament::backend::PixelBufferDescriptor>(std::move(texels), Texture::Format::RGBA,
                                                                      Texture::Type::UBYTE));
    if (pixels.Shrinks()) texture.generateMipmaps(m_Engine);
}

void Textures::DropUnused() {
    std::erase_if(m_Kept, [](const auto& entry) { return !entry.second.Source; });
}

}  // namespace Ashvane::Engine
