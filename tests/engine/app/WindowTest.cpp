/*
 * Drives a real Window with made-up SDL events and checks what arrives in the InputState of the
 * current world. A test pushes events with Say or one of its wrappers, then calls Read, which lets
 * the window take them in and advances the input by a step, and looks at the keys and touches. The
 * events pass a filter that drops whatever the desktop sends, and without a display the tests are
 * skipped. Touch positions count from the bottom left in pixels.
 */
#include "engine/app/Window.h"

#include <SDL.h>
#include <gmock/gmock.h>

#include <optional>

#include "engine/app/World.h"
#include "engine/base/PerWorld.h"
#include "engine/input/InputState.h"
#include "engine/render/Display.h"
#include "support/EnvironmentVariable.h"

using namespace Ashvane::Engine;

// The window library uses the desktop's message bus and the graphics driver, whose libraries never free some memory.
extern "C" const char* __lsan_default_suppressions() {
    // LeakSanitizer calls this function by its fixed name and reads one pattern per line, hence
    // the line break in the string.
    return "leak:libdbus-1\nleak:libGLX";
}  // NOLINT(bugprone-reserved-identifier)
using testing::IsEmpty;

namespace {

// Needs a display; the checks start one.
class WindowTest : public testing::Test {
    // The event filter reads it through a void pointer: 0 drops an event, 1 lets it into the
    // queue.
    int m_IsOwnEvent = 0;

protected:
    void SetUp() override {
        if (FindGraphics() == Graphics::None) GTEST_SKIP() << "there is no X display here";
        Shown = std::make_unique<Window>("Test", 1200, 600);
        // The screen moves the mouse and the focus at any moment. Only the tests' own events count.
        SDL_SetEventFilter([](void* own, SDL_Event*) { return *static_cast<int*>(own); }, &m_IsOwnEvent);
        Read();
    }

    template <class F> void Say(Uint32 type, F fill) {
        SDL_Event event{};
        event.type = type;
        fill(event);
        // SDL runs the filter inside SDL_PushEvent, so the flag need be up only for this call.
        m_IsOwnEvent = 1;
        SDL_PushEvent(&event);
        m_IsOwnEvent = 0;
    }
    void SayFinger(Uint32 type, long long id, float x, float y) {
        // SDL gives finger positions as fractions of the window, so 0.25 of 1200 pixels is 300.
        Say(type, [&](SDL_Event& event) { event.tfinger = {type, 0, 1, id, x, y, 0, 0, 1, 0}; });
    }
    void SayMouse(Uint32 type, int x, int y) {
        Say(type, [&](SDL_Event& event) {
            event.button.button = SDL_BUTTON_LEFT;
            event.button.state = type == SDL_MOUSEBUTTONDOWN ? SDL_PRESSED : SDL_RELEASED;
            event.button.x = x, event.button.y = y;
        });
    }
    void SayKey(Uint32 type, SDL_Scancode code, SDL_Keycode letter = SDLK_UNKNOWN) {
        Say(type, [&](SDL_Event& event) {
            event.key.keysym.sym = letter;
            event.key.state = type == SDL_KEYDOWN ? SDL_PRESSED : SDL_RELEASED;
            event.key.keysym.scancode = code;
        });
    }
    const InputState& Read() {
        Shown->Read();
        PerWorld<InputState>().Advance();
        return PerWorld<InputState>();
    }

    // Stands before Shown, so that it is destroyed after the window.
    WorldState State;
    std::unique_ptr<Window> Shown;
};

TEST_F(WindowTest, OpensOnXWhateverTheEnvironmentAsksFor) {
    Shown = nullptr;
    const EnvironmentVariable asked("SDL_VIDEODRIVER", "wayland");
    EXPECT_NO_THROW(Shown = std::make_unique<Window>("Test", 1200, 600));
    EXPECT_STREQ(SDL_GetCurrentVideoDriver(), "x11");
}

TEST_F(WindowTest, ReportsItsSizeAndKeys) {
    EXPECT_EQ(Read().Width, 1200);
    EXPECT_EQ(Read().Height, 600);
    SayKey(SDL_KEYDOWN, SDL_SCANCODE_W);
    SayKey(SDL_KEYDOWN, SDL_SCANCODE_ESCAPE);
    EXPECT_TRUE(Read().Down(Key::W));
    EXPECT_TRUE(Read().Held(Key::Back));
    SayKey(SDL_KEYUP, SDL_SCANCODE_W);
    EXPECT_TRUE(Read().Up(Key::W));
}

TEST_F(WindowTest, KeysWorkByTheirPositionAndByTheLettersOnTheButtons) {
    struct Case {
        const char* Layout;
        SDL_Scancode Place;
        SDL_Keycode Letter;
        std::optional<Key> Means;
    };
    for (const Case& pressed : {Case{"Dvorak", SDL_SCANCODE_C, SDLK_j, Key::J},
                                {"Dvorak", SDL_SCANCODE_J, SDLK_h, Key::J},
                                {"Dvorak", SDL_SCANCODE_D, SDLK_e, Key::D},
                                {"Dvorak", SDL_SCANCODE_I, SDLK_c, std::nullopt},
                                {"Dvorak for the left hand", SDL_SCANCODE_S, SDLK_k, Key::S},
                                {"Turkish F", SDL_SCANCODE_J, SDLK_k, Key::K},
                                {"French", SDL_SCANCODE_W, SDLK_z, Key::W},
                                {"Russian", SDL_SCANCODE_K, 0x043B, Key::K}}) {
        SCOPED_TRACE(fmt::format("{}, scancode {}", pressed.Layout, int(pressed.Place)));
        SayKey(SDL_KEYDOWN, pressed.Place, pressed.Letter);
        const InputState& input = Read();
        // Compares the whole range up to Back, so one press must not hold a second key; with
        // std::nullopt no key equals Means and none may be held.
        for (int key = 0; key <= int(Key::Back); key++) EXPECT_EQ(input.Held(Key(key)), Key(key) == pressed.Means);
        SayKey(SDL_KEYUP, pressed.Place, SDLK_x);  // the layout has changed meanwhile
        Read();
        // input refers to the world's state, so it shows what this last Read brought.
        for (int key = 0; key <= int(Key::Back); key++) EXPECT_FALSE(input.Held(Key(key)));
    }
}

TEST_F(WindowTest, OfTwoKeysThatMeanTheSameTheLastLetsGo) {
    SayKey(SDL_KEYDOWN, SDL_SCANCODE_J, SDLK_h);
    SayKey(SDL_KEYDOWN, SDL_SCANCODE_C, SDLK_j);
    SayKey(SDL_KEYUP, SDL_SCANCODE_J, SDLK_h);
    EXPECT_TRUE(Read().Held(Key::J));
    SayKey(SDL_KEYUP, SDL_SCANCODE_C, SDLK_j);
    EXPECT_FALSE(Read().Held(Key::J));
}

// An input method, such as one for Chinese, takes the keys while text is typed.
TEST_F(WindowTest, KeysBelongToTheGameNotToAnInputMethod) { EXPECT_EQ(SDL_IsTextInputActive(), SDL_FALSE); }

TEST_F(WindowTest, TheMouseIsAFingerWhileItIsHeld) {
    SayMouse(SDL_MOUSEBUTTONDOWN, 10, 20);
    // Rows count from the bottom: 600 - 1 - 20 = 579.
    EXPECT_EQ(Read().Touches().at(0), Vector2(10, 579));
    SayMouse(SDL_MOUSEBUTTONUP, 10, 20);
    EXPECT_THAT(Read().Touches(), IsEmpty());
}

TEST_F(WindowTest, AMouseBeyondTheEdgeRestsWhereItLeft) {
    SayMouse(SDL_MOUSEBUTTONDOWN, 100, 499);
    const auto rests = [&](int x, int y) {
        Say(SDL_MOUSEMOTION, [&](SDL_Event& event) { event.motion.x = x, event.motion.y = y; });
        return Read().Touches().at(0);
    };
    EXPECT_EQ(rests(0, 0), Vector2(0, 599));
    // The touch rests where the line from the press to the mouse crosses the edge. From (100, 499)
    // to (-100, 459) that is half way, at row 479, which is 599 - 479 = 120 from the bottom.
    EXPECT_EQ(rests(-100, 459), Vector2(0, 120)) << "half way";
    // Here the bottom row 599 is reached after 100 of 300 rows, so a third of the 20 columns is
    // gone.
    EXPECT_EQ(rests(80, 799), Vector2(100 - 20 / 3.0f, 0));
    EXPECT_EQ(rests(-900, 499), Vector2(0, 100));
    EXPECT_EQ(rests(50, 499), Vector2(50, 100)) << "it has come back";
}

TEST_F(WindowTest, FingersKeepTheirNumbers) {
    SayFinger(SDL_FINGERDOWN, 77, 0.5f, 0.5f);
    SayFinger(SDL_FINGERDOWN, 99, 0.25f, 0);
    // The mouse is touch 0, so the fingers get 1 and 2.
    EXPECT_EQ(Read().Touches().at(2), Vector2(300, 599));
    SayFinger(SDL_FINGERUP, 77, 0, 0);
    SayFinger(SDL_FINGERDOWN, 101, 0, 0);
    EXPECT_EQ(Read().Touches().at(1), Vector2(0, 599)) << "the first one is free again";

    Say(SDL_WINDOWEVENT, [](SDL_Event& event) { event.window.event = SDL_WINDOWEVENT_FOCUS_LOST; });
    Read();
    SayFinger(SDL_FINGERMOTION, 99, 0.3f, 0);
    EXPECT_THAT(Read().Touches(), IsEmpty()) << "it has to come down again";
}

TEST_F(WindowTest, OnlyOneThatHasHadTheFocusGoesToTheBack) {
    const auto change = [&](int what) {
        Say(SDL_WINDOWEVENT, [&](SDL_Event& event) { event.window.event = Uint8(what); });
        Read();
        return Shown->IsInFront();
    };
    // A new window has no focus behind it yet, so the first loss must leave it in front.
    Shown = std::make_unique<Window>("Behind others", 800, 600);
    EXPECT_TRUE(change(SDL_WINDOWEVENT_FOCUS_LOST));
    EXPECT_TRUE(change(SDL_WINDOWEVENT_FOCUS_GAINED));
    EXPECT_FALSE(change(SDL_WINDOWEVENT_FOCUS_LOST));
    EXPECT_TRUE(change(SDL_WINDOWEVENT_FOCUS_GAINED));
}

TEST_F(WindowTest, FitsTheScreen) {
    Shown = std::make_unique<Window>("Large", 8000, 4500);
    SDL_DisplayMode screen;
    ASSERT_EQ(SDL_GetCurrentDisplayMode(0, &screen), 0);
    const InputState& input = Read();
    EXPECT_LT(input.Width, screen.w);
    EXPECT_LT(input.Height, screen.h);
    EXPECT_NEAR(float(input.Width) / float(input.Height), 16.0f / 9, 0.02f);
}

TEST_F(WindowTest, CanBeHalfAScreenWideButNoNarrowerThanTextsNeed) {
    Shown = std::make_unique<Window>("Half", 683, 700);
    EXPECT_EQ(Read().Width, 683);
    Shown = std::make_unique<Window>("Narrow", 500, 900);
    // Only the width is raised, from 500 to 640, and the height isn't scaled along with it.
    EXPECT_EQ(Read().Width, 640);
    EXPECT_EQ(Read().Height, 900);
}

}  // namespace
