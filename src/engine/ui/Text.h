#pragma once

#include <string>

#include "engine/ui/Graphic.h"
#include "engine/ui/TextLines.h"

namespace Ashvane::Engine {

enum class TextAlign { Center, Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight };

// Text, wrapped at the rectangle's width. Lines beyond the rectangle's height are shown too. Content that the player's
// language has in other words is shown in these.
class Text : public Graphic {
public:
    std::string Content;
    // For text that appears letter by letter: the rest, which takes up space but isn't drawn. Only for text without
    // tags.
    std::string ToCome;
    bool Rich = true;  // <color=#RRGGBB>, <color=#RRGGBBAA> and </color> colour the text between them
    float FontSize = 32;
    bool Bold = false;  // thicker strokes; the layout stays the same
    TextAlign Align = TextAlign::Center;
    Color Outline{0, 0, 0, 0};  // around the letters, 1/16 of their size wide; fades with them

    // Width of the longest line without wrapping, and height of the lines when wrapped at the current width.
    Vector2 Preferred() const;
    void Draw(Brush& brush) override;

private:
    const TextLines& Lines(float width) const;

    mutable TextLines m_Lines;  // laid out for the following values:
    mutable std::string m_SetContent;
    mutable bool m_SetRich = false;
    mutable float m_SetWrap = -1;
    float m_LastScale = 0;
};

}  // namespace Ashvane::Engine
