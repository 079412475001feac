/*
 * Builds one picture out of many frames. Add shrinks a frame, stamps its number into the corner
 * and keeps the result; Sheet copies the kept stills into a grid whose cells have the size of the
 * first one.
 */
#include "engine/app/Film.h"

#include <algorithm>
#include <array>

namespace Ashvane::Engine {

namespace {

constexpr int Columns = 4, StillWidth = 480, DotSize = 3;

// 3 x 5 pixels for each digit, rows from the top.
constexpr std::array<std::uint16_t, 10> Digits{
    0b111101101101111, 0b010110010010111, 0b111001111100111, 0b111001111001111, 0b101101111001001,
    0b111100111001111, 0b111100111101111, 0b111001001001001, 0b111101111101111, 0b111101111001111};

// Draws white digits on a black box with a margin of one dot, cut off at the picture's edges. Each
// digit takes four dots in width, the last one a gap, so `12` needs (2 * 4 + 1) * 3 = 27 pixels.
// The number can't be negative, as Digits has no minus sign.
void WriteNumber(Pixels& picture, int number) {
    const std::string text = std::to_string(number);
    for (int row = 0; row < 7 * DotSize && row < picture.Height(); row++) {
        const std::span<Rgba> texels = picture.ChangeRow(row);
        for (int x = 0; x < (int(text.size()) * 4 + 1) * DotSize && x < picture.Width(); x++) {
            // Subtracting 1 skips the margin: x = 15 gives dotColumn 4, which is column 0 of the
            // second digit. In the left margin dotColumn is -1, which `inside` rules out before
            // Digits is read.
            const int dotRow = row / DotSize - 1, dotColumn = x / DotSize - 1, digit = dotColumn / 4,
                      column = dotColumn % 4;
            const bool inside = dotRow >= 0 && dotRow < 5 && dotColumn >= 0 && column < 3;
            // Bit 14 is the dot at the top left and bit 0 the one at the bottom right.
            const bool lit =
                inside && (Digits[std::size_t(text[std::size_t(digit)] - '0')] >> (14 - dotRow * 3 - column) & 1) != 0;
            texels[std::size_t(x)] = lit ? 0xFFFFFFFF : 0xFF000000;
        }
    }
}

// Scales a picture down. Each pixel is the mean of those that it covers.
Pixels Shrunk(const Pixels& from, int width, int height) {
    Pixels to(width, height);
    for (int row = 0; row < height; row++) {
        const std::span<Rgba> texels = to.ChangeRow(row);
        // Neighbouring rows share their border, so no source row is lost: 5 rows shrunk to 2 are
        // split into 0 to 1 and 2 to 4. The max keeps at least one row, so `count` below is never
        // 0.
        const int top = row * from.Height() / height, bottom = std::max(top + 1, (row + 1) * from.Height() / height);
        for (int column = 0; column < width; column++) {
            const int left = column * from.Width() / width;
            const int right = std::max(left + 1, (column + 1) * from.Width() / width);
            std::array<int, 3> sum{};
            for (int y = top; y < bottom; y++) {
                for (const Rgba texel : from.Row(y).subspan(std::size_t(left), std::size_t(right - left))) {
                    for (int part = 0; part < 3; part++) sum[std::size_t(part)] += int(texel >> part * 8 & 0xFF);
                }
            }
            const int count = (bottom - top) * (right - left);
            // The means are rounded down. Alpha isn't averaged; the still is always opaque.
            texels[std::size_t(column)] =
                0xFF000000 | Rgba(sum[2] / count) << 16 | Rgba(sum[1] / count) << 8 | Rgba(sum[0] / count);
        }
    }
    return to;
}

}  // namespace

void Film::Add(int frame, const Pixels& picture) {
    const int width = std::min(StillWidth, picture.Width());
    // Keeps the proportions: 1920 x 1080 becomes 480 x 270. Narrower pictures keep their size, and
    // a very flat one still gets one row.
    Pixels still = Shrunk(picture, width, std::max(1, picture.Height() * width / picture.Width()));
    // Written after shrinking, so the digits have the same size on all stills.
    WriteNumber(still, frame);
    m_Stills.push_back({frame, std::move(still)});
}

Pixels Film::Sheet() const {
    if (m_Stills.empty()) return {};
    const int width = m_Stills.front().Picture.Width(), height = m_Stills.front().Picture.Height();
    // Fewer than four stills make a narrower sheet. Five give 4 columns and (5 + 3) / 4 = 2 rows.
    const int columns = std::min(Columns, int(m_Stills.size())), rows = (int(m_Stills.size()) + columns - 1) / columns;
    Pixels sheet(width * columns, height * rows);
    for (int i = 0; i < int(m_Stills.size()); i++) {
        const Pixels& still = m_Stills[std::size_t(i)].Picture;
        for (int row = 0; row < height; row++) {
            // Still 5 of a sheet with 4 columns goes to row 5 / 4 = 1 and column 5 % 4 = 1 of the
            // grid.
            std::ranges::copy(still.Row(row),
                              sheet.ChangeRow(i / columns * height + row).begin() + i % columns * width);
        }
    }
    return sheet;
}

}  // namespace Ashvane::Engine
