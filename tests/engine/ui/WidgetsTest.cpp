#include "Screenful.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/ListLayout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"

using namespace Ashvane::Engine;
using testing::ElementsAre;

namespace {

template <class T> struct Notes : Tracked {
    std::vector<T> All;
    void Add(T value) { All.push_back(value); }
};

class WidgetsTest : public ScreenTest {
protected:
    template <class T> T& PutControl(const std::string& name, Transform& parent, Vector2 middle, Vector2 size) {
        SceneObject& object = Put(name, parent, middle, size).Object();
        object.Add<Image>();
        return object.Add<T>();
    }
};

TEST_F(WidgetsTest, AButtonShowsItsState) {
    Sprite pressed, disabled;
    auto& button = PutControl<Button>("Button", Top.GetTransform(), {0, 0}, {100, 100});
    const auto shown = [&] { return button.Object().Get<Image>()->Override.Get(); };
    button.Pressed = &pressed, button.Disabled = &disabled;

    Now.Touch(0, {960, 540});
    Now.Frame();
    EXPECT_EQ(shown(), &pressed);
    Now.Touch(0, {0, 0});
    Now.Frame();
    EXPECT_EQ(shown(), nullptr);
    Now.Lift(0);
    button.Interactable = false;
    Now.Frame();
    EXPECT_EQ(shown(), &disabled);
    button.Interactable = true, button.IsReady = false;
    Now.Frame();
    EXPECT_EQ(shown(), &disabled);
}

TEST_F(WidgetsTest, ASliderFollowsTheFingerAndTellsOnlyChanges) {
    auto& slider = PutControl<Slider>("Slider", Top.GetTransform(), {0, 0}, {200, 20});
    slider.Filling = slider.Object().Get<Image>();
    Notes<float> notes;
    slider.Changed.Add(Bind<&Notes<float>::Add>(notes));
    Now.Touch(0, {960 - 50, 540});
    Now.Frames(2);
    Now.Touch(0, {960 + 50, 800});  // beside the slider, but still held
    Now.Frame();
    Now.Touch(0, {1900, 540});
    Now.Frame();
    EXPECT_THAT(notes.All, ElementsAre(0.25f, 0.75f, 1));
    EXPECT_EQ(slider.Filling->Fill, 1);
    slider.SetValue(2);
    slider.SetValue(1);
    EXPECT_EQ(notes.All.size(), 3u);
}

TEST_F(WidgetsTest, AToggleTurnsWithEachClick) {
    auto& toggle = PutControl<Toggle>("Toggle", Top.GetTransform(), {0, 0}, {50, 50});
    toggle.Tick = &Put("Mark", toggle.GetTransform(), {0, 0}, {30, 30}).Object();
    Notes<bool> notes;
    toggle.Changed.Add(Bind<&Notes<bool>::Add>(notes));
    Tap(toggle.GetTransform());
    EXPECT_TRUE(toggle.Tick->Active());
    toggle.SetOn(true);
    Tap(toggle.GetTransform());
    EXPECT_FALSE(toggle.Tick->Active());
    EXPECT_THAT(notes.All, ElementsAre(true, false));
}

TEST_F(WidgetsTest, ADropdownOpensChoosesAndCloses) {
    auto& dropdown = PutControl<Dropdown>("Dropdown", Top.GetTransform(), {0, 0}, {200, 40});
    dropdown.List = &Put("List", dropdown.GetTransform(), {0, -120}, {200, 200}).Object();
    dropdown.List->Add<ListLayout>().Cell = {200, 40};
    dropdown.Pattern = &PutControl<Button>("Entry", dropdown.List->GetTransform(), {0, 0}, {200, 40}).Object();
    dropdown.Pattern->Add<Text>();
    dropdown.Caption = &dropdown.Object().Add<Text>();
    dropdown.Options = {"Husk", "Wisp", "Brute"};
    dropdown.List->SetActive(false);
    dropdown.Pattern->SetActive(false);
    Notes<int> notes;
    dropdown.Changed.Add(Bind<&Notes<int>::Add>(notes));

    Tap(dropdown.GetTransform());
    Now.Frame();
    ASSERT_TRUE(dropdown.List->Active());
    const auto entries = dropdown.List->Below<Button>();
    ASSERT_EQ(entries.size(), 3u);
    EXPECT_EQ(entries[1]->Object().Get<Text>()->Content, "Wisp");
    Tap(entries[1]->GetTransform());
    EXPECT_FALSE(dropdown.List->Active());
    EXPECT_EQ(dropdown.Caption->Content, "Wisp");
    EXPECT_THAT(notes.All, ElementsAre(1));

    Tap(dropdown.GetTransform());
    Tap(Put("Beside", {500, 0}, {10, 10}));
    EXPECT_FALSE(dropdown.List->Active());
    dropdown.SetValueQuietly(2);
    dropdown.SetValue(2);
    dropdown.SetValue(7);  // clamped to the last option
    EXPECT_THAT(notes.All, ElementsAre(1));
}

TEST_F(WidgetsTest, DraggingAListReleasesThePressedButton) {
    RectTransform& view = Put("View", {0, 0}, {100, 200});  // five cells of 100 in a view of 200
    RectTransform& content = Put("Content", view, {0, 0}, {0, 0});
    content.AnchorMin = {0, 0}, content.AnchorMax = {1, 1};
    content.Object().Add<ListLayout>();
    auto& scroll = view.Object().Add<ScrollView>();
    scroll.Content = &content;
    std::vector<Button*> items;
    Notes<int> clicks;
    for (int i = 0; i < 5; i++) {
        items.push_back(&PutControl<Button>("Item", content, {0, 0}, {80, 80}));
        items.back()->Clicked.Add(BindClosure(clicks, [&clicks, i] { clicks.Add(i); }));
    }
    Now.Frame();
    EXPECT_EQ(items[0]->GetTransform().Position(), Vector3(0, 50, 0));
    EXPECT_EQ(items[1]->GetTransform().Position(), Vector3(0, -50, 0));

    const Vector2 begin = Pixel(items[1]->GetTransform());
    Now.Touch(0, begin);
    Now.Frame();
    EXPECT_TRUE(items[1]->IsPressed());
    Now.Touch(0, begin + Vector2{0, 30});
    Now.Frames(2);
    EXPECT_FALSE(items[1]->IsPressed());
    Now.Touch(0, begin + Vector2{0, 170});  // the first 20 pixels don't count, because fingers tremble
    Now.Frame();
    Now.Lift(0);
    Now.Frame();
    EXPECT_NEAR(scroll.Vertical, 0.5f, 1e-3f);
    EXPECT_NEAR(items[0]->GetTransform().Position().y, 200, 0.1f);
    EXPECT_TRUE(clicks.All.empty());

    Tap(items[2]->GetTransform());
    Tap(items[0]->GetTransform());  // clipped
    EXPECT_THAT(clicks.All, ElementsAre(2));
    scroll.Vertical = 0;
    Now.Frame();
    EXPECT_NEAR(items[4]->GetTransform().Position().y, -50, 0.1f);
}

TEST_F(WidgetsTest, FadesRunInGameTime) {
    auto& graphic = Put("Veil", {0, 0}, {10, 10}).Object().Add<Graphic>();
    graphic.FadeAlpha(0, 0.4f);
    Now.Run(0.1f);
    EXPECT_NEAR(graphic.Alpha(), 0.75f, 1e-3f);
    graphic.FadeAlpha(1, 0.1f);
    Now.Run(0.04f);
    EXPECT_NEAR(graphic.Alpha(), 0.85f, 1e-3f);
    Now.Run(0.1f);
    EXPECT_EQ(graphic.Alpha(), 1);
}

}  // namespace
