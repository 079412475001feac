/*
 * Keeps one texture for each picture, found by the picture's instance id. Of makes the texture
 * when there is none of the right size, and otherwise uploads only the rows that changed since the
 * last call. DropUnused removes the entries whose picture is gone.
 */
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

}  // namespace

Pixels Textures::OneWhite() {
    Pixels white(1, 1);
    white.ChangeRow(0)[0] = 0xFFFFFFFF;
    return white;
}

// The reference survives the adding of other pictures, but not a DropUnused that erases its entry.
const Textures::Kept& Textures::Of(const Pixels* wanted) {
    // A picture of width 0 also becomes white, since a texture needs at least one pixel.
    const Pixels& pixels = wanted != nullptr && wanted->Width() > 0 ? *wanted : m_White;
    Kept& kept = m_Kept[pixels.InstanceId()];
    Pixels::Rows changed = pixels.TakeChanged();
    const bool fits = kept.Texture && kept.Texture->getWidth() == std::size_t(pixels.Width()) &&
                      kept.Texture->getHeight() == std::size_t(pixels.Height());
    if (!fits) {
        // The longer side sets the number of levels down to one pixel: 100 has a bit width of 7,
        // for 100, 50, 25, 12, 6, 3 and 1.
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
        // A new texture has no content yet, so all rows are uploaded, whatever had changed.
        changed = {0, pixels.Height()};
    }
    if (changed.First < changed.End) Take(*kept.Texture, pixels, changed);
    return kept;
}

void Textures::Take(Texture& texture, const Pixels& pixels, Pixels::Rows rows) {
    // Pictures with smaller levels are written from row 0 on every level; others only from the
    // first changed row.
    const std::uint32_t first = pixels.Shrinks() ? 0 : std::uint32_t(rows.First);
    std::size_t level = 0;
    for (Pixels::Layer& layer : pixels.TakeLayers(rows)) {
        texture.setImage(m_Engine, level++, 0, first, std::uint32_t(layer.Width), std::uint32_t(layer.Height),
                         Upload<filament::backend::PixelBufferDescriptor>(std::move(layer.Texels),
                                                                          Texture::Format::RGBA, Texture::Type::UBYTE));
    }
}

void Textures::DropUnused() {
    // The white picture is a member, so its entry stays.
    std::erase_if(m_Kept, [](const auto& entry) { return !entry.second.Source; });
}

}  // namespace Ashvane::Engine
