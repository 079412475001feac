#include "engine/ui/GlyphAtlas.h"

#include <algorithm>
#include <cmath>

#include "engine/base/PerWorld.h"
#include "engine/ui/Typeface.h"

namespace Ashvane::Engine {

namespace {

constexpr int PageSize = 1024;
constexpr std::size_t MostSheets = 4;
constexpr int Gap = 1;  // pixels between letters, so that filtering doesn't mix them

}  // namespace

void GlyphAtlas::BeginPicture() {
    if (m_Pages.size() < MostSheets) return;
    m_Letters.clear();
    m_Pages.clear();
}

const GlyphAtlas::Glyph& GlyphAtlas::Find(unsigned shape, float pixels, int shift, bool bold) {
    const auto size = std::uint64_t(std::lround(pixels * 64));
    const std::uint64_t key = std::uint64_t(bold) << 63 | std::uint64_t(shape) << 32 | size << 2 | std::uint64_t(shift);
    const auto [found, fresh] = m_Letters.try_emplace(key);
    Glyph& glyph = found->second;
    if (!fresh) return glyph;
    const Typeface::Bitmap drawn = PerWorld<Typeface>().Draw(shape, pixels, float(shift) / Shifts, bold);
    if (drawn.Cover.empty() || drawn.Width > PageSize || drawn.Height > PageSize) return glyph;

    const Spot spot = MakeRoom(drawn.Width, drawn.Height);
    auto cover = drawn.Cover.begin();
    for (int row = 0; row < drawn.Height; row++) {
        for (Rgba& texel : spot.On->Picture.ChangeRow(spot.Y + row).subspan(spot.X, std::size_t(drawn.Width))) {
            texel = 0xFFFFFF | Rgba(*cover++) << 24;
        }
    }
    constexpr float Part = 1.0f / PageSize;
    const float width = float(drawn.Width), height = float(drawn.Height);
    glyph = {&spot.On->Picture,
             {float(spot.X) * Part, float(spot.Y) * Part, width * Part, height * Part},
             float(drawn.Left),
             float(drawn.Top - drawn.Height),
             width,
             height};
    return glyph;
}

GlyphAtlas::Spot GlyphAtlas::MakeRoom(int width, int height) {
    for (const auto& page : m_Pages) {
        if (Row* row = FindRow(*page, width + Gap, height + Gap)) {
            const int x = std::exchange(row->Filled, row->Filled + width + Gap);
            return {page.get(), std::size_t(x), row->Top};
        }
    }
    m_Pages.push_back(std::make_unique<Page>(Pixels(PageSize, PageSize)));
    m_Pages.back()->Picture.ChangeAll();
    return MakeRoom(width, height);
}

GlyphAtlas::Row* GlyphAtlas::FindRow(Page& page, int width, int height) {
    const int step = std::max(4, height / 8);  // letters whose heights round up to the same value share a row
    const int rounded = std::min((height + step - 1) / step * step, PageSize);
    for (Row& row : page.Rows) {
        if (row.Height == rounded && row.Filled + width <= PageSize) return &row;
    }
    const int top = page.Rows.empty() ? 0 : page.Rows.back().Top + page.Rows.back().Height;
    if (top + rounded > PageSize) return nullptr;
    return &page.Rows.emplace_back(Row{top, rounded, 0});
}

}  // namespace Ashvane::Engine
