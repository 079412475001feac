/*
 * Moves a finger over a few rectangles and checks which objects get which pointer events, and in
 * what order. Small components write each event they receive into one shared list. The helpers
 * touch or lift, run one frame, in which the events are sent out, and return the lines of that
 * frame, leaving the list empty for the next step.
 */
#include <fmt/format.h>

#include "Screenful.h"
#include "engine/input/InputState.h"
#include "engine/ui/Button.h"

using namespace Ashvane::Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Shared by the whole process, so the fixture clears it before each test.
std::vector<std::string> Heard;  // "object event"

class Listening : public Component {
protected:
    void Hear(const char* event) const { Heard.push_back(Object().Name + " " + event); }
};

// Presses, clicks and hovering are heard by separate components, so that an object can handle some
// of them and leave the others to its parents.
class Presses : public Listening, public PointerDown, public PointerUp {
    void OnPointerDown(Pointer&) override { Hear("down"); }
    void OnPointerUp(Pointer&) override { Hear("up"); }
};
class Clicks : public Listening, public PointerClick {
    void OnPointerClick(Pointer&) override { Hear("click"); }
};
class Hovers : public Listening, public PointerEnter, public PointerExit {
    void OnPointerEnter(Pointer&) override { Hear("enter"); }
    void OnPointerExit(Pointer&) override { Hear("exit"); }
};

class PointerEventsTest : public ScreenTest {
protected:
    PointerEventsTest() { Heard.clear(); }

    SceneObject& PutListener(const std::string& name, Transform& parent, Vector2 middle, Vector2 size) {
        SceneObject& object = Put(name, parent, middle, size).Object();
        // The graphic is what a finger can hit; the other components only listen.
        object.Add<Graphic>();
        object.Add<Presses>();
        object.Add<Clicks>();
        object.Add<Hovers>();
        return object;
    }
    // The place is relative to the centre of the canvas. Touching again without lifting moves the
    // finger that is already down.
    std::vector<std::string> AfterTouch(Vector2 place) {
        Now.Touch(0, place + Vector2{960, 540});
        return AfterFrame();
    }
    std::vector<std::string> AfterLift() {
        Now.Lift(0);
        return AfterFrame();
    }
    std::vector<std::string> AfterFrame() {
        Now.Frame();
        return std::exchange(Heard, {});
    }
};

TEST_F(PointerEventsTest, EveryPressIsReleasedOnce) {
    PutListener("A", Top.GetTransform(), {-100, 0}, {100, 100});
    PutListener("B", Top.GetTransform(), {100, 0}, {100, 100});

    // The pressed object hears "down" without an "enter", and "up" and "click" without an "exit"
    // when the finger is lifted over it.
    EXPECT_THAT(AfterTouch({-100, 0}), ElementsAre("A down"));
    EXPECT_THAT(AfterFrame(), IsEmpty());
    EXPECT_THAT(AfterLift(), ElementsAre("A up", "A click"));

    EXPECT_THAT(AfterTouch({-100, 0}), ElementsAre("A down"));
    // The finger has left the pressed A, so lifting it over B brings neither of them an "up" or a
    // "click".
    EXPECT_THAT(AfterTouch({100, 0}), ElementsAre("A exit", "B enter"));
    EXPECT_THAT(AfterLift(), ElementsAre("B exit"));

    EXPECT_THAT(AfterTouch({-100, 0}), ElementsAre("A down"));
    // The gap between A and B, from -50 to 50. Coming back from it makes the press count again, up
    // to the click.
    EXPECT_THAT(AfterTouch({0, 0}), ElementsAre("A exit"));
    EXPECT_THAT(AfterTouch({-100, 10}), ElementsAre("A enter"));
    EXPECT_THAT(AfterLift(), ElementsAre("A up", "A click"));

    // The same place as (-100, 0), in pixels. Both changes come before the frame, and neither may
    // get lost.
    Now.Touch(0, {860, 540});
    Now.Lift(0);
    EXPECT_THAT(AfterFrame(), ElementsAre("A down", "A up", "A click")) << "within one frame";
}

TEST_F(PointerEventsTest, GoToTheNearestThatHandlesThem) {
    SceneObject& panel = PutListener("Panel", Top.GetTransform(), {0, 0}, {400, 400});
    SceneObject& item = PutListener("Item", panel.GetTransform(), {0, 0}, {100, 100});
    SceneObject& picture = Put("Picture", item.GetTransform(), {0, 0}, {50, 50}).Object();
    picture.Add<Graphic>();
    picture.Add<Hovers>();

    // The finger hits Picture, which only hears hovering. The press climbs to Item, the nearest
    // that handles it, and stops there, whereas "enter" goes to the parents as well, from the
    // inside out.
    EXPECT_THAT(AfterTouch({0, 0}), ElementsAre("Item down", "Picture enter", "Panel enter"));
    EXPECT_THAT(AfterLift(), ElementsAre("Item up", "Item click", "Picture exit", "Panel exit"));
    // Panel reaches 200 from the centre and Item only 50, so this hits Panel alone.
    EXPECT_THAT(AfterTouch({150, 0}), ElementsAre("Panel down"));
    EXPECT_THAT(AfterTouch({0, 0}), ElementsAre("Picture enter", "Item enter")) << "the panel is still under it";
}

TEST_F(PointerEventsTest, OnlyTheTopmostThatTakesHitsIsTouched) {
    PutListener("Below", Top.GetTransform(), {0, 0}, {100, 100});
    // Added later, so it lies on top of its sibling.
    SceneObject& above = PutListener("Above", Top.GetTransform(), {0, 0}, {100, 100});
    EXPECT_THAT(AfterTouch({0, 0}), ElementsAre("Above down"));
    // Without lifting, the next touch would be a move and bring no "down".
    AfterLift();

    above.Get<Graphic>()->TakesHits = false;
    EXPECT_THAT(AfterTouch({0, 0}), ElementsAre("Below down"));
    AfterLift();

    above.Get<Graphic>()->TakesHits = true;
    // The point is about 64 from the centre. Along that diagonal the turned square ends at 50,
    // while Below reaches to its corner at 71.
    above.GetTransform().SetLocalRotation(AngleAxis(45, {0, 0, 1}));
    EXPECT_THAT(AfterTouch({45, 45}), ElementsAre("Below down")) << "beside the turned one";
    AfterLift();

    // The first sibling lies at the bottom, so Below now covers the centre.
    above.GetTransform().SetSiblingIndex(0);
    EXPECT_THAT(AfterTouch({0, 0}), ElementsAre("Below down"));
}

TEST_F(PointerEventsTest, HiddenObjectsAndAGameOutOfFocusGetNoEvents) {
    SceneObject& panel = PutListener("Panel", Top.GetTransform(), {0, 0}, {100, 100});
    AfterTouch({0, 0});
    // Hidden while pressed: the object hears neither an "exit" now nor an "up" on lifting.
    panel.SetActive(false);
    EXPECT_THAT(AfterFrame(), IsEmpty());
    EXPECT_THAT(AfterLift(), IsEmpty());

    panel.SetActive(true);
    AfterTouch({0, 0});
    // Losing the focus drops the running touch just as silently.
    PerWorld<InputState>().Focus(false);
    EXPECT_THAT(AfterFrame(), IsEmpty());
    EXPECT_THAT(AfterLift(), IsEmpty());
}

TEST_F(PointerEventsTest, AFingerLivesAsLongAsItTouches) {
    struct Follower : Component, PointerDown {
        Ref<Pointer> Finger;
        void OnPointerDown(Pointer& pointer) override { Finger = &pointer; }
    };
    SceneObject& stick = Put("Stick", {0, 0}, {100, 100}).Object();
    stick.Add<Graphic>();
    Ref<Pointer>& finger = stick.Add<Follower>().Finger;
    AfterTouch({10, 0});
    // Far outside the stick, yet the pointer it was given still follows the finger.
    AfterTouch({500, 0});
    ASSERT_TRUE(finger);
    EXPECT_EQ(finger->Position(), Vector2(1460, 540));
    AfterLift();
    // The reference empties itself on lifting, so whoever keeps a pointer has to test it before
    // use.
    EXPECT_FALSE(finger);
}

TEST_F(PointerEventsTest, ADerivedSelectableIsCalledAfterItsBase) {
    // Button handles clicks too. Its Clicked listeners are called first and the derived handler
    // after them.
    struct Sounding : Button, PointerClick {
        void OnPointerClick(Pointer&) override { Heard.emplace_back("own"); }
        void Base() { Heard.emplace_back("base"); }
    };
    RectTransform& place = Put("Button", {0, 0}, {100, 100});
    place.Object().Add<Graphic>();
    auto& button = place.Object().Add<Sounding>();
    button.Clicked.Add(Bind<&Sounding::Base>(button));
    Tap(place);
    EXPECT_THAT(std::exchange(Heard, {}), ElementsAre("base", "own"));
    // Only the button's own reaction is held back. The derived handler is still called and has to
    // look at Interactable itself if it cares.
    button.Interactable = false;
    Tap(place);
    EXPECT_THAT(Heard, ElementsAre("own"));
}

}  // namespace
