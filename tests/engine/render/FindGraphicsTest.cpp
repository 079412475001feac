/*
 * Checks, in a child process for each entry of a table, that FindGraphics chooses the software
 * driver although an environment variable already asks for something else, and that the choice can
 * really draw. The child picks a driver, draws one small frame, picks again with a wish for full
 * graphics, and hands its verdict to the parent as an exit code.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/app/VirtualDisplay.h"
#include "engine/base/PerWorld.h"
#include "engine/render/Display.h"
#include "engine/render/FrameData.h"

namespace Ashvane::Engine {
namespace {

struct OldDriver {
    const char *Variable, *Value;
};
constexpr OldDriver OldDrivers[]{
    {"GALLIUM_DRIVER", "softpipe"}, {"LIBGL_ALWAYS_INDIRECT", "1"}, {"MESA_GL_VERSION_OVERRIDE", "3.3"}};

// Each runs in a process of its own, since Mesa reads some variables only once.
TEST(FindGraphicsTest, TheSoftwareDriverTakesThePlaceOfAnOldOne) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    for (const OldDriver& old : OldDrivers) {
        const auto draw = [&] {
            unsetenv("DISPLAY");
            setenv(old.Variable, old.Value, 1);
            const VirtualDisplay display;
            const WorldState world;
            const Graphics first = FindGraphics();
            FrameData frame;
            frame.Width = frame.Height = 16;
            frame.Background = {1, 0, 0, 1};
            frame.Cameras.push_back({{0, 0, -10}, {}, 60});
            const Pixels picture = OpenDisplay(first, 0, 16, 16)->Capture(frame);
            PerWorld<GraphicsWish>().Full = true;
            // The frame has no figures, so the pixel in its middle must show the plain red
            // background.
            const bool isRight = first == Graphics::Software && FindGraphics() == Graphics::Hardware &&
                                 picture.Row(8)[8] == ToRgba(frame.Background);
            // _Exit skips destructors and exit handlers, so no shutdown work can change the
            // verdict.
            std::_Exit(isRight ? 0 : 1);
        };
        EXPECT_EXIT(draw(), testing::ExitedWithCode(0), "") << old.Variable;
    }
}

}  // namespace
}  // namespace Ashvane::Engine
