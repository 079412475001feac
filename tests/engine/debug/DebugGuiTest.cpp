/*
 * Runs a debug window inside a small world and looks at it from outside, by the vertices it draws
 * and by how it answers touches. A test component draws a window with tabs and a scrolled list,
 * and stores the chosen tab and scroll offset in its own fields, where the tests read and change
 * them. Changes and touches take effect only as frames pass, so each step is followed by some. The
 * GUI measures from the upper left corner, but touches and drawn pixels count from the lower left.
 */
#include "engine/debug/DebugGui.h"

#include <gmock/gmock.h>

#include "engine/app/World.h"
#include "engine/debug/DebugWindows.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Interface.h"
#include "engine/ui/RectTransform.h"

using namespace Ashvane::Engine;

namespace {

// A window in the screen's upper left quarter.
class Console : public Component {
public:
    int Tab = 0, Lines = 3;
    Vector2 Scrolled;
    bool Fails = false, HasCommands = false;

protected:
    void OnGui() override {
        DebugGui::Window(1, {0, 0, 960, 540}, "", [this] {
            // The extra row has no chosen button, and its result is dropped. It serves to push the
            // tabs down to a second row.
            if (HasCommands) DebugGui::Toolbar({"Command"}, -1);
            // The toolbar is given the current choice and returns the new one, so the window keeps
            // no state of its own for it.
            Tab = DebugGui::Toolbar({"Error", "Log", "异常"}, Tab);
            if (Fails) throw std::runtime_error("a broken window");
            Scrolled = DebugGui::Scroll(Scrolled, [this] {
                for (int i = 0; i < Lines; i++) DebugGui::Label("The gate opens, 门开了", {1, 1, 1, 1}, 30);
            });
        });
    }
};

class DebugGuiTest : public testing::Test {
protected:
    // Must be declared before Shown: members are initialized in this order, and CreateObject needs
    // the world to be there.
    World Now;
    Console& Shown = CreateObject("Console").Add<Console>();

    Rect Drawn() {  // pixels from the lower left corner
        DrawList paint;
        PerWorld<DebugWindows>().Draw(paint);
        // The bounds start inside out, so that the first vertex sets them. When nothing is drawn
        // they stay that way and the width is negative, which the test of a disabled component
        // relies on.
        Vector2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
        for (const DrawList::Vertex& corner : paint.Vertices()) {
            low = {std::min(low.x, corner.Position.x), std::min(low.y, corner.Position.y)};
            high = {std::max(high.x, corner.Position.x), std::max(high.y, corner.Position.y)};
        }
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }
};

TEST_F(DebugGuiTest, DrawsTheWindowOfAnEnabledComponent) {
    Now.Frames(2);
    const Rect drawn = Drawn();
    EXPECT_NEAR(drawn.X, 0, 2);
    // The window covers the upper 540 of 1080 pixels, so its lower edge is at 1080 - 540 = 540.
    EXPECT_NEAR(drawn.Y, 540, 2);
    EXPECT_NEAR(drawn.Width, 960, 4);
    Shown.SetEnabled(false);
    Now.Frame();
    EXPECT_LT(Drawn().Width, 0);
}

TEST_F(DebugGuiTest, ATouchChoosesATabAndGoesNoFurther) {
    SceneObject& canvas = CreateObject("Canvas");
    canvas.Add<Canvas>();
    RectTransform& below = *RectTransform::Of(&CreateWidget("Below", &canvas.GetTransform()).GetTransform());
    // The widget fills the whole screen, so a touch that the window let through would hit it.
    below.Size = {1920, 1080};
    below.Object().Add<Graphic>();
    Now.Frames(2);
    // Three buttons share a width of 960, so the middle one reaches from about 320 to 640; 1065 is
    // 15 pixels below the upper edge.
    Now.Touch(0, {500, 1065});  // the middle of three buttons
    Now.Frames(2);
    Now.Lift(0);
    Now.Frames(2);
    EXPECT_EQ(Shown.Tab, 1);
    // Within the window the interface finds nothing, though the widget lies there too. At a height
    // of 300, below the window's edge at 540, it is found as usual.
    EXPECT_EQ(PerWorld<Interface>().Hit({500, 1065}), nullptr);
    EXPECT_EQ(PerWorld<Interface>().Hit({500, 300}), &below.Object());
}

TEST_F(DebugGuiTest, EachRowOfButtonsIsTouchedForItself) {
    Shown.HasCommands = true;
    // Starts on another tab, so that a touch on the first one makes a visible difference.
    Shown.Tab = 1;
    Now.Frames(2);
    Now.Touch(0, {50, 1030});  // the first button of the second row
    Now.Frames(2);
    Now.Lift(0);
    Now.Frames(2);
    EXPECT_EQ(Shown.Tab, 0);
}

TEST_F(DebugGuiTest, ALongTextIsScrolledToItsEnd) {
    Now.Frames(2);
    EXPECT_EQ(Shown.Scrolled.y, 0);
    Shown.Lines = 100;
    Now.Frames(2);
    // Far beyond the end on purpose: the offset must be pulled back to where the text ends, which
    // for 100 lines lies between the two bounds below.
    Shown.Scrolled = {0, 100000};
    Now.Frames(3);
    EXPECT_GT(Shown.Scrolled.y, 2000);
    EXPECT_LT(Shown.Scrolled.y, 5000);
}

}  // namespace
