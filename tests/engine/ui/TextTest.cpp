/*
 * Checks how text is measured, broken into lines and drawn. Widths are compared with those of
 * other texts in the same font, so the tests hold no numbers that depend on its letters. Measuring
 * and drawing are called directly and need no frame.
 */
#include "engine/ui/Text.h"

#include "Screenful.h"
#include "engine/ui/Brush.h"

using namespace Ashvane::Engine;

namespace {

class TextTest : public ScreenTest {
protected:
    // Has no width, yet Preferred gives the full length of a line: it doesn't wrap at the
    // rectangle.
    RectTransform& Place = Put("Text", {0, 0}, {0, 0});
    Text& Words = Place.Object().Add<Text>();

    Vector2 Measure(const std::string& content) {
        Words.Content = content;
        return Words.Preferred();
    }
};

TEST_F(TextTest, IsMeasuredAsSoonAsItIsAsked) {
    const Vector2 one = Measure("Ashvane 灰烬");
    EXPECT_GT(one.x, 7 * 10);
    EXPECT_GT(one.y, Words.FontSize);
    EXPECT_NEAR(Measure("Ashvane 灰烬Ashvane 灰烬").x, 2 * one.x, 0.01f);
    // Each line is equally high, and the longest sets the width.
    EXPECT_EQ(Measure("Ashvane 灰烬\nA").y, 2 * one.y);
    EXPECT_EQ(Measure("Ashvane 灰烬\nA").x, one.x);
    Words.FontSize *= 3;
    EXPECT_NEAR(Measure("Ashvane 灰烬").x, 3 * one.x, 0.01f) << "as wide at every size";
    EXPECT_EQ(Measure("").x, 0);
}

TEST_F(TextTest, ColoursTakeNoRoom) {
    // The "<b>" is no colour mark, so it counts as plain letters even in rich text.
    const float plain = Measure("a<b> 12").x;
    for (const char* const marked :
         {"<color=#FF0000>a<b></color> 12", "<color=#FF000080>a<color=#00FF00><b></color> 12"}) {
        Words.Rich = true;
        EXPECT_EQ(Measure(marked).x, plain) << marked;
        Words.Rich = false;
        // Without Rich the marks themselves are shown and take room.
        EXPECT_GT(Measure(marked).x, 2 * plain) << marked;
    }
    // Marks that can't be used, a lone closing one or a colour with too few digits, stay visible
    // as text.
    Words.Rich = true;
    EXPECT_GT(Measure("</color>a<b> 12").x, plain) << "nothing to close";
    EXPECT_GT(Measure("<color=#12>a<b> 12").x, plain) << "no colour";
}

TEST_F(TextTest, WrapsWhereTheLanguageAllowsIt) {
    struct Case {
        const char *Words, *Widest;  // the longest line that shall fit
        std::vector<std::string> Lines;
    };
    // In the third case the comma no longer fits and may not begin a line, so the letter before it
    // moves down too. A word without a place to break is cut where the room ends, and an empty
    // line is kept.
    for (const Case& c : {
             Case{"a god who breaks his word", "a god who", {"a god who", "breaks his", "word"}},
             Case{"灰烬之上，门又开了。", "灰烬之上，", {"灰烬之上，", "门又开了。"}},
             Case{"灰烬之上，门又开了。", "灰烬之上", {"灰烬之", "上，门又", "开了。"}},  // no comma begins a line
             Case{"unbreakable", "unbr", {"unbr", "eaka", "ble"}},
             Case{"one\n\ntwo", "one two", {"one", "", "two"}},
         }) {
        const float wrap = SetInLines(c.Widest, false, TextLines::NoWrap).Width();
        const TextLines lines = SetInLines(c.Words, false, wrap);
        ASSERT_EQ(lines.Lines.size(), c.Lines.size()) << c.Words;
        for (std::size_t i = 0; i < c.Lines.size(); i++) {
            const TextLines alone = SetInLines(c.Lines[i], false, TextLines::NoWrap);
            // The space at a break doesn't count towards the width of its line.
            EXPECT_NEAR(lines.Lines[i].Width, alone.Width(), 1e-4f) << c.Lines[i];
            EXPECT_LE(lines.Lines[i].Width, wrap + 1e-3f) << c.Lines[i];
        }
    }
}

TEST_F(TextTest, LettersToComeHaveTheirPlaceInTheLines) {
    Place.Size = {8 * Words.FontSize, 200};
    const auto draw = [&] {
        DrawList paint;
        Brush brush(paint, Identity4(), 1, {});
        Words.Draw(brush);
        std::vector<Vector3> corners;
        for (const DrawList::Vertex& corner : paint.Vertices()) corners.push_back(corner.Position);
        return corners;
    };
    Words.Content = "a god who breaks his word";
    draw();
    const std::vector<Vector3> whole = draw();
    // The rest of the word is known but not drawn. Otherwise a word could begin on one line and
    // jump to the next once it had grown too long.
    Words.Content = "a god who breaks h", Words.ToCome = "is word";
    const std::vector<Vector3> begun = draw();
    // Spaces have no corners. "a god who breaks h" has 1 + 3 + 3 + 6 + 1 = 14 letters.
    EXPECT_EQ(begun.size(), whole.size() / 20 * 14) << "of 20 letters 14";
    EXPECT_TRUE(std::equal(begun.begin(), begun.end(), whole.begin()));
}

}  // namespace
