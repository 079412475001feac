#pragma once

#include <string>

#include "engine/ui/Graphic.h"
#include "engine/ui/TextLines.h"

namespace Ashvane::Engine {

enum class TextAlign { Center, Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight };

// Lines of letters, wrapped at the rectangle's width. What doesn't fit its height is shown all the same.
class Text : public Graphic {
public:
    std::string Content;
    std::string ToCome;  // of a plain text that appears letter by letter: has its place in the lines, and isn't drawn
    bool Rich = true;    // <color=#RRGGBB>, <color=#RRGGBBAA> and </color> colour what stands between them
    float FontSize = 32;
    bool Bold = false;  // thicker strokes, the same widths
    TextAlign Align = TextAlign::Center;
    Color Outline{0, 0, 0, 0};  // behind the letters, a sixteenth of their size wide; fades with them

    // As wide as the longest line when nothing wraps; as high as the lines are in this rectangle.
    Vector2 Preferred() const;
    void Draw(Brush& brush) override;

private:
    const TextLines& Lines(float width) const;

    mutable TextLines m_Lines;  // of these:
    mutable std::string m_SetContent;
    mutable bool m_SetRich = false;
    mutable float m_SetWrap = -1;
    float m_LastScale = 0;
};

}  // namespace Ashvane::Engine
