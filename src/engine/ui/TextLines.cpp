#include "engine/ui/TextLines.h"

#include <unicode/brkiter.h>
#include <unicode/locid.h>
#include <unicode/utext.h>

#include <algorithm>
#include <memory>
#include <span>

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/ui/Markup.h"
#include "engine/ui/Typeface.h"

namespace Ashvane::Engine {

namespace {

// Finds the positions where a line may be broken: between words and Chinese characters, but not before punctuation.
class LineEnds {
public:
    LineEnds() {
        UErrorCode status = U_ZERO_ERROR;
        m_Rules.reset(icu::BreakIterator::createLineInstance(icu::Locale::getRoot(), status));
        if (U_FAILURE(status)) throw Error("The rules for line ends can't be read");
    }

    std::vector<std::size_t> Of(std::string_view text) {  // byte positions, ascending
        UErrorCode status = U_ZERO_ERROR;
        UText open = UTEXT_INITIALIZER;
        utext_openUTF8(&open, text.data(), std::int64_t(text.size()), &status);
        m_Rules->setText(&open, status);
        std::vector<std::size_t> ends;
        for (auto end = m_Rules->next(); end != icu::BreakIterator::DONE; end = m_Rules->next()) {
            ends.push_back(std::size_t(end));
        }
        utext_close(&open);
        return ends;
    }

private:
    std::unique_ptr<icu::BreakIterator> m_Rules;
};

// Lays out a text paragraph by paragraph.
class Setter {
public:
    Setter(const PlainText& text, float wrap) : m_Text(text), m_Wrap(wrap) {}

    void Add(std::size_t begin, std::size_t end) {
        const std::string_view paragraph = std::string_view(m_Text.Letters).substr(begin, end - begin);
        const std::vector<Typeface::Glyph> glyphs = PerWorld<Typeface>().Set(paragraph);
        float width = 0;
        for (const Typeface::Glyph& glyph : glyphs) width += glyph.Advance;
        const bool wraps = width > m_Wrap;
        const std::vector<std::size_t> ends = wraps ? PerWorld<LineEnds>().Of(paragraph) : std::vector<std::size_t>();

        std::size_t from = 0;
        do {
            const std::size_t to = wraps ? NextLine(paragraph, glyphs, ends, from) : glyphs.size();
            AddLine(paragraph, begin, std::span(glyphs).subspan(from, to - from));
            from = to;
        } while (from < glyphs.size());
    }

    TextLines Result;

private:
    static bool IsBlank(std::string_view text, const Typeface::Glyph& glyph) { return text[glyph.Byte] == ' '; }

    // Index of the first glyph of the next line, for a line that begins at `from`.
    std::size_t NextLine(std::string_view paragraph, std::span<const Typeface::Glyph> glyphs,
                         const std::vector<std::size_t>& ends, std::size_t from) const {
        constexpr float Rounding = 1e-4f;
        std::size_t best = from;
        float width = 0;
        for (std::size_t i = from; i < glyphs.size(); i++) {
            if (i > from && std::ranges::binary_search(ends, glyphs[i].Byte)) best = i;
            width += glyphs[i].Advance;
            if (width <= m_Wrap + Rounding || IsBlank(paragraph, glyphs[i])) continue;
            return best > from ? best : std::max(i, from + 1);
        }
        return glyphs.size();
    }

    void AddLine(std::string_view paragraph, std::size_t begin, std::span<const Typeface::Glyph> glyphs) {
        TextLines::Line line{Result.Shapes.size(), 0, 0};
        float pen = 0;
        for (const Typeface::Glyph& glyph : glyphs) {
            const std::size_t byte = begin + glyph.Byte;
            Result.Shapes.push_back({glyph.Shape, Vector2{pen, 0} + glyph.Offset, TintAt(byte), byte});
            pen += glyph.Advance;
            if (!IsBlank(paragraph, glyph)) line.Width = pen;
        }
        line.End = Result.Shapes.size();
        Result.Lines.push_back(line);
    }

    std::optional<Color> TintAt(std::size_t byte) {
        while (m_Stretch < m_Text.Colors.size() && m_Text.Colors[m_Stretch].Begin <= byte) m_Stretch++;
        return m_Stretch > 0 ? m_Text.Colors[m_Stretch - 1].Tint : std::nullopt;
    }

    const PlainText& m_Text;
    float m_Wrap;
    std::size_t m_Stretch = 0;  // index of the next colour change
};

}  // namespace

float TextLines::Width() const {
    float width = 0;
    for (const Line& line : Lines) width = std::max(width, line.Width);
    return width;
}

TextLines SetInLines(std::string_view text, bool rich, float wrap) {
    const PlainText plain = rich ? ReadMarkup(text) : PlainText{std::string(text), {}};
    Setter setter(plain, wrap);
    for (std::size_t begin = 0; begin <= plain.Letters.size();) {
        const std::size_t end = std::min(plain.Letters.find('\n', begin), plain.Letters.size());
        setter.Add(begin, end);
        begin = end + 1;
    }
    return std::move(setter.Result);
}

}  // namespace Ashvane::Engine
