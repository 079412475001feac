#include "engine/ui/LetterSheets.h"

#include <algorithm>
#include <cmath>

#include "engine/base/PerWorld.h"
#include "engine/ui/Typeface.h"

namespace Ashvane::Engine {

namespace {

constexpr int SheetSize = 1024;
constexpr std::size_t MostSheets = 4;
constexpr int Gap = 1;  // so that no letter shows its neighbour's edge

}  // namespace

void LetterSheets::BeginPicture() {
    if (m_Sheets.size() < MostSheets) return;
    m_Letters.clear();
    m_Sheets.clear();
}

const LetterSheets::Letter& LetterSheets::Find(unsigned shape, float pixels, int shift) {
    const auto size = std::uint64_t(std::lround(pixels * 64));
    const std::uint64_t key = std::uint64_t(shape) << 32 | size << 2 | std::uint64_t(shift);
    const auto [found, fresh] = m_Letters.try_emplace(key);
    Letter& letter = found->second;
    if (!fresh) return letter;
    const Typeface::Bitmap drawn = PerWorld<Typeface>().Draw(shape, pixels, float(shift) / Shifts);
    if (drawn.Cover.empty() || drawn.Width > SheetSize || drawn.Height > SheetSize) return letter;

    const Spot spot = MakeRoom(drawn.Width, drawn.Height);
    auto cover = drawn.Cover.begin();
    for (int row = 0; row < drawn.Height; row++) {
        for (Rgba& texel : spot.On->Picture.ChangeRow(spot.Y + row).subspan(spot.X, std::size_t(drawn.Width))) {
            texel = 0xFFFFFF | Rgba(*cover++) << 24;
        }
    }
    constexpr float Part = 1.0f / SheetSize;
    const float width = float(drawn.Width), height = float(drawn.Height);
    letter = {&spot.On->Picture,
              {float(spot.X) * Part, float(spot.Y) * Part, width * Part, height * Part},
              float(drawn.Left),
              float(drawn.Top - drawn.Height),
              width,
              height};
    return letter;
}

LetterSheets::Spot LetterSheets::MakeRoom(int width, int height) {
    for (const auto& sheet : m_Sheets) {
        if (Row* row = FindRow(*sheet, width + Gap, height + Gap)) {
            const int x = std::exchange(row->Filled, row->Filled + width + Gap);
            return {sheet.get(), std::size_t(x), row->Top};
        }
    }
    m_Sheets.push_back(std::make_unique<Sheet>(Pixels(SheetSize, SheetSize)));
    m_Sheets.back()->Picture.ChangeAll();
    return MakeRoom(width, height);
}

LetterSheets::Row* LetterSheets::FindRow(Sheet& sheet, int width, int height) {
    const int step = std::max(4, height / 8);  // letters share a row when their heights round up to the same
    const int rounded = std::min((height + step - 1) / step * step, SheetSize);
    for (Row& row : sheet.Rows) {
        if (row.Height == rounded && row.Filled + width <= SheetSize) return &row;
    }
    const int top = sheet.Rows.empty() ? 0 : sheet.Rows.back().Top + sheet.Rows.back().Height;
    if (top + rounded > SheetSize) return nullptr;
    return &sheet.Rows.emplace_back(Row{top, rounded, 0});
}

}  // namespace Ashvane::Engine
