#include "engine/ui/Text.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

#include "engine/base/PerWorld.h"
#include "engine/ui/Brush.h"
#include "engine/ui/GlyphAtlas.h"
#include "engine/ui/Translation.h"
#include "engine/ui/Typeface.h"

namespace Ashvane::Engine {

namespace {

// The side for each axis: -1 is left or bottom, 0 the middle, 1 right or top.
Vector2 SideOf(TextAlign align) {
    switch (align) {
        case TextAlign::Center:
            return {0, 0};
        case TextAlign::Left:
            return {-1, 0};
        case TextAlign::Right:
            return {1, 0};
        case TextAlign::Top:
            return {0, 1};
        case TextAlign::Bottom:
            return {0, -1};
        case TextAlign::TopLeft:
            return {-1, 1};
        case TextAlign::TopRight:
            return {1, 1};
        case TextAlign::BottomLeft:
            return {-1, -1};
        case TextAlign::BottomRight:
            return {1, -1};
    }
    return {0, 0};
}

Rgba Faded(Color tint, float alpha) { return ToRgba({tint.r, tint.g, tint.b, tint.a * alpha}); }

// Draws letters at their exact size in pixels: for text that neither rotates nor changes its size.
class SharpLetters {
public:
    SharpLetters(Brush& brush, float size, bool bold) : m_Brush(brush), m_Size(size), m_Bold(bold) {}

    void Add(const TextLines::Shape& shape, Vector2 line, float fontSize, Rgba tint) {
        const Vector3 pen = m_Brush.At(line.x + shape.Offset.x * fontSize, line.y + shape.Offset.y * fontSize);
        const int steps = int(std::floor(pen.x * GlyphAtlas::Shifts + 0.5f));
        const int column = int(std::floor(float(steps) / GlyphAtlas::Shifts));
        const auto& glyph = m_Glyphs.Find(shape.Number, m_Size, steps - column * GlyphAtlas::Shifts, m_Bold);
        if (glyph.Page == nullptr) return;
        m_Brush.Use(glyph.Page);
        m_Brush.Into().AddRect(
            {float(column) + glyph.Left, std::round(pen.y) + glyph.Bottom, glyph.Width, glyph.Height}, glyph.Texels,
            tint);
    }

private:
    Brush& m_Brush;
    float m_Size;  // pixels
    bool m_Bold;
    GlyphAtlas& m_Glyphs = PerWorld<GlyphAtlas>();
};

// Scales letters of one fixed size: for text that rotates, changes its size or stands in the room.
class StretchedLetters {
public:
    StretchedLetters(Brush& brush, float size, bool bold) : m_Brush(brush), m_Size(size), m_Bold(bold) {}

    void Add(const TextLines::Shape& shape, Vector2 line, float fontSize, Rgba tint) {
        const auto& glyph = m_Glyphs.Find(shape.Number, m_Size, 0, m_Bold);
        if (glyph.Page == nullptr) return;
        m_Brush.Use(glyph.Page);
        const float unit = fontSize / m_Size;
        const Vector2 pen = line + shape.Offset * fontSize;
        const float left = pen.x + glyph.Left * unit, right = left + glyph.Width * unit;
        const float bottom = pen.y + glyph.Bottom * unit, top = bottom + glyph.Height * unit;
        const Rect& texels = glyph.Texels;
        const float texelRight = texels.X + texels.Width, texelBottom = texels.Y + texels.Height;
        m_Brush.Into().AddQuad({{{m_Brush.At(left, bottom), {texels.X, texelBottom}, tint},
                                 {m_Brush.At(right, bottom), {texelRight, texelBottom}, tint},
                                 {m_Brush.At(right, top), {texelRight, texels.Y}, tint},
                                 {m_Brush.At(left, top), {texels.X, texels.Y}, tint}}});
    }

private:
    Brush& m_Brush;
    float m_Size;
    bool m_Bold;
    GlyphAtlas& m_Glyphs = PerWorld<GlyphAtlas>();
};

}  // namespace

const TextLines& Text::Lines(float width) const {
    const float wrap = width > 0 && FontSize > 0 ? width / FontSize : TextLines::NoWrap;
    const bool isSet = m_SetContent.size() == Content.size() + ToCome.size() && m_SetContent.starts_with(Content) &&
                       m_SetContent.ends_with(ToCome);
    if (m_SetWrap != wrap || m_SetRich != Rich || !isSet) {
        m_SetWrap = wrap, m_SetRich = Rich, m_SetContent = Content + ToCome;
        m_Lines = SetInLines(Translation::Of(m_SetContent), Rich, wrap);
    }
    return m_Lines;
}

Vector2 Text::Preferred() const {
    const float height = float(Lines(Area().Width).Lines.size()) * PerWorld<Typeface>().LineHeight();
    const float width = m_Lines.Lines.size() > 1
                            ? SetInLines(Translation::Of(m_SetContent), Rich, TextLines::NoWrap).Width()
                            : m_Lines.Width();
    return Vector2{width, height} * FontSize;
}

void Text::Draw(Brush& brush) {
    if (Content.empty() || FontSize <= 0 || Shown().a <= 0) return;
    const Rect area = Area();
    const TextLines& text = Lines(area.Width);
    const Typeface& face = PerWorld<Typeface>();
    const float lineHeight = face.LineHeight() * FontSize, height = lineHeight * float(text.Lines.size());
    const Vector2 side = SideOf(Align);

    const float alpha = Alpha();
    const Rgba plain = Faded(Tint, alpha);
    const float scale = brush.Scale();
    const bool rests = scale > 0 && std::abs(std::exchange(m_LastScale, scale) - scale) < 1e-3f;
    const auto draw = [&](auto glyphs, Vector2 shift, std::optional<Rgba> tint) {
        float top = area.Y + (area.Height + height + side.y * (area.Height - height)) / 2;
        for (const TextLines::Line& line : text.Lines) {
            const float width = line.Width * FontSize;
            const Vector2 begin =
                Vector2{area.X + (area.Width - width) * (1 + side.x) / 2, top - face.Ascent() * FontSize} + shift;
            for (std::size_t i = line.First; i < line.End; i++) {
                const TextLines::Shape& shape = text.Shapes[i];
                if (!ToCome.empty() && shape.Byte >= Content.size()) return;
                glyphs.Add(shape, begin, FontSize, tint ? *tint : shape.Tint ? Faded(*shape.Tint, alpha) : plain);
            }
            top -= lineHeight;
        }
    };
    const auto drawAll = [&](auto glyphs) {
        constexpr int Copies = 8;  // copies of each letter in a ring, which form the outline
        for (int i = 0; Outline.a > 0 && i < Copies; i++) {
            const float turn = float(i) / Copies * 2 * Pi;
            draw(glyphs, Vector2{std::cos(turn), std::sin(turn)} * (FontSize / 16), Faded(Outline, alpha));
        }
        draw(glyphs, {}, {});
    };
    if (rests) {
        drawAll(SharpLetters(brush, FontSize * scale, Bold));
    } else {
        drawAll(StretchedLetters(brush, std::max(FontSize * brush.Unit(), 4.0f), Bold));
    }
}

}  // namespace Ashvane::Engine
