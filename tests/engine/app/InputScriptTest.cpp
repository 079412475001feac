/*
 * Checks that a script of key presses and touches is played at the right frames and that mistakes
 * in it are explained. It also checks how a film arranges its pictures on one sheet. Both are
 * driven by frame numbers alone, without a world.
 */
#include "engine/app/InputScript.h"

#include <gmock/gmock.h>

#include "engine/app/Film.h"
#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

namespace {

using testing::HasSubstr;

TEST(InputScriptTest, PlaysKeysAndFingersAtTheirFrames) {
    InputScript script;
    ASSERT_EQ(script.Read("2 hold W 3  # ahead\n\n3 tap 10 20\n4 drag 0 0 40 100 3\n"), "");
    InputState input;
    input.Height = 200;
    std::string seen;
    for (int frame = 0; frame < 8; frame++) {
        // The script reports first and Advance follows, so that input shows up in the frame it is
        // written for.
        script.Report(frame, input);
        input.Advance();
        seen += input.Held(Key::W) ? 'W' : '.';
        for (const auto& [finger, at] : input.Touches())
            seen += '(' + std::to_string(int(at.x)) + ',' + std::to_string(int(at.y)) + ')';
    }
    // Heights are counted from the top in the script and from the bottom in the input: 20 of 200
    // becomes 180. The drag covers its way in three frames, with x at 0, 20 and 40.
    EXPECT_EQ(seen, "..WW(10,180)W(0,200).(20,150).(40,100).");
}

TEST(InputScriptTest, SaysWhichLineIsWrong) {
    InputScript script;
    EXPECT_THAT(script.Read("1 tap J\nnow tap J"), HasSubstr("line 2: "));
    EXPECT_THAT(script.Read("1 hop J"), HasSubstr("\"hop\" isn't known"));
    EXPECT_THAT(script.Read("1 tap Q"), HasSubstr("\"Q\" is no key"));
    EXPECT_THAT(script.Read("1 hold J"), HasSubstr("frames"));
}

TEST(FilmTest, PutsFourSmallPicturesInARow) {
    Film film;
    EXPECT_EQ(film.Sheet().Width(), 0);
    Pixels picture(960, 480);
    for (Rgba& texel : picture.ChangeAll()) texel = 0xFF204060;
    for (int frame = 0; frame < 5; frame++) film.Add(frame, picture);
    const Pixels sheet = film.Sheet();
    EXPECT_EQ(sheet.Width(), 4 * 480);
    EXPECT_EQ(sheet.Height(), 2 * 240);
    EXPECT_EQ(sheet.Row(100)[100], 0xFF204060);
    // Five pictures fill the first row and one place of the second. Row 400 lies in the second row
    // and column 1000 in its third place.
    EXPECT_EQ(sheet.Row(400)[1000], 0u);  // an empty place
}

}  // namespace

}  // namespace Ashvane::Engine
