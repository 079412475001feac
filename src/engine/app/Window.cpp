#include "engine/app/Window.h"

#include <SDL.h>
#include <SDL_syswm.h>

#include <algorithm>
#include <map>
#include <optional>
#include <vector>

#include "engine/app/Loop.h"
#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/input/InputState.h"

namespace Ashvane::Engine {

namespace {

constexpr int Mouse = 0;            // the finger id of the mouse
constexpr long long NoFinger = -1;  // marks a free entry; the system's finger ids are never negative

// By position on the keyboard, so that W A S D are together on every layout.
std::optional<Key> KeyAt(SDL_Scancode code) {
    switch (code) {
        case SDL_SCANCODE_W:
            return Key::W;
        case SDL_SCANCODE_A:
            return Key::A;
        case SDL_SCANCODE_S:
            return Key::S;
        case SDL_SCANCODE_D:
            return Key::D;
        case SDL_SCANCODE_J:
            return Key::J;
        case SDL_SCANCODE_K:
            return Key::K;
        case SDL_SCANCODE_L:
            return Key::L;
        case SDL_SCANCODE_SPACE:
            return Key::Space;
        case SDL_SCANCODE_F1:
            return Key::F1;
        case SDL_SCANCODE_ESCAPE:
        case SDL_SCANCODE_AC_BACK:
            return Key::Back;
        default:
            return {};
    }
}

// The keys whose letters stand on the buttons on the screen.
std::optional<Key> KeyNamed(SDL_Keycode letter) {
    switch (letter) {
        case SDLK_j:
            return Key::J;
        case SDLK_k:
            return Key::K;
        case SDLK_l:
            return Key::L;
        default:
            return {};
    }
}

// On layouts such as Dvorak, J, K and L are elsewhere. There they work by their letter, and the three keys at their
// usual position, too, unless these have another of the three letters. The keys for walking keep their position.
std::optional<Key> KeyOf(const SDL_Keysym& pressed) {
    const std::optional<Key> there = KeyAt(pressed.scancode);
    const bool isFixed = there && there != Key::J && there != Key::K && there != Key::L;
    const std::optional<Key> named = isFixed ? std::nullopt : KeyNamed(pressed.sym);
    return named ? named : there;
}

constexpr int SmallestWidth = 640, SmallestHeight = 576;  // pixels, so that texts can be read

// Reduces the size so that the whole window fits on the screen, including its title bar.
void FitScreen(int& width, int& height) {
    constexpr float ShareForContent = 0.93f;
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0 || (width < room.w && height < room.h)) return;
    const float scale = std::min(float(room.w) / float(width), float(room.h) / float(height)) * ShareForContent;
    width = int(float(width) * scale), height = int(float(height) * scale);
}

// The window as Xlib knows it.
auto SystemWindow(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (SDL_GetWindowWMInfo(window, &info) != SDL_TRUE) throw Error(SDL_GetError());
    return info.info.x11;
}

Vector2 FromLowerLeft(float x, float y) { return {x, float(PerWorld<InputState>().Height) - 1 - y}; }

// Where the way from one point to the other leaves the window; the second point when it is inside.
Vector2 StayInside(Vector2 from, Vector2 to) {
    const Vector2 last{float(PerWorld<InputState>().Width) - 1, float(PerWorld<InputState>().Height) - 1};
    const auto part = [](float begin, float end, float most) {
        if (end >= 0 && end <= most) return 1.0f;
        return end != begin ? ((end < 0 ? 0 : most) - begin) / (end - begin) : 0;
    };
    const Vector2 edge = from + (to - from) * std::min(part(from.x, to.x, last.x), part(from.y, to.y, last.y));
    return {Clamp(edge.x, 0.0f, last.x), Clamp(edge.y, 0.0f, last.y)};
}

}  // namespace

struct Window::Parts {
    SDL_Window* Shown = nullptr;
    std::vector<long long> Fingers;           // the system's finger ids; the game's id is the index plus one
    std::map<int, Vector2> Began;             // where each of the game's fingers came down, also the mouse
    std::map<SDL_Scancode, Key> HeldKeys;     // what a key meant when it was pressed: the layout may change meanwhile
    bool HadFocus = false, IsInFront = true;  // a window that opens behind others was never in front

    void Read(const SDL_KeyboardEvent& event) {
        if (event.state == SDL_PRESSED) {
            const std::optional<Key> key = KeyOf(event.keysym);
            if (!key || event.repeat != 0) return;
            HeldKeys.insert_or_assign(event.keysym.scancode, *key);
            PerWorld<InputState>().Press(*key);
        } else if (const auto lifted = HeldKeys.extract(event.keysym.scancode)) {
            const auto isSame = [&](const auto& held) { return held.second == lifted.mapped(); };
            if (std::ranges::none_of(HeldKeys, isSame)) PerWorld<InputState>().Lift(lifted.mapped());
        }
    }

    void Read(const SDL_MouseButtonEvent& event) {
        if (event.button != SDL_BUTTON_LEFT) return;
        event.state == SDL_PRESSED ? Begin(Mouse, FromLowerLeft(float(event.x), float(event.y))) : End(Mouse);
    }

    void Read(const SDL_TouchFingerEvent& event) {
        auto entry = std::ranges::find(Fingers, event.fingerId);
        if (event.type == SDL_FINGERDOWN && entry == Fingers.end()) {
            entry = std::ranges::find(Fingers, NoFinger);
            if (entry == Fingers.end()) entry = Fingers.insert(entry, NoFinger);
            *entry = event.fingerId;
        }
        if (entry == Fingers.end()) return;  // a finger that was released when the window lost focus
        const int finger = Mouse + 1 + int(entry - Fingers.begin());
        const InputState& input = PerWorld<InputState>();
        const Vector2 place = FromLowerLeft(event.x * float(input.Width), event.y * float(input.Height));
        if (event.type == SDL_FINGERDOWN) Begin(finger, place);
        if (event.type == SDL_FINGERMOTION) Move(finger, place);
        if (event.type == SDL_FINGERUP) {
            *entry = NoFinger;
            End(finger);
        }
    }

    void Begin(int finger, Vector2 place) {
        Began.insert_or_assign(finger, place);
        PerWorld<InputState>().Touch(finger, place);
    }

    // A finger that is dragged out of the window rests at its edge. It would otherwise let go of the stick.
    void Move(int finger, Vector2 place) const {
        const auto began = Began.find(finger);
        if (began != Began.end()) PerWorld<InputState>().Touch(finger, StayInside(began->second, place));
    }

    void End(int finger) {
        Began.erase(finger);
        PerWorld<InputState>().Lift(finger);
    }

    void LetGo() {
        Began.clear();
        Fingers.clear();
        HeldKeys.clear();
    }
};

Window::Window(const std::string& title, int width, int height) : m_Parts(std::make_unique<Parts>()) {
    // The only one that the renderer supports. Many have SDL_VIDEODRIVER=wayland in their environment.
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "x11", SDL_HINT_OVERRIDE);
    SDL_SetHint(SDL_HINT_APP_NAME,
                title.c_str());  // desktops list the game by this name while it holds back the screen saver
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw Error(SDL_GetError());
    SDL_StopTextInput();  // SDL begins with it, and an input method, such as one for Chinese, would take the keys
    width = std::max(width, SmallestWidth), height = std::max(height, SmallestHeight);
    FitScreen(width, height);
    m_Parts->Shown = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                      SDL_WINDOW_RESIZABLE);
    if (m_Parts->Shown == nullptr) {
        const std::string mistake = SDL_GetError();
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw Error(mistake);
    }
    SDL_SetWindowMinimumSize(m_Parts->Shown, std::min(width, SmallestWidth), std::min(height, SmallestHeight));
    SDL_DisplayMode mode;
    const int display = SDL_GetWindowDisplayIndex(m_Parts->Shown);
    if (SDL_GetCurrentDisplayMode(display, &mode) == 0 && mode.refresh_rate > 0) {
        PerWorld<InputState>().RefreshRate = mode.refresh_rate;
    }
    TakeSize();
}

Window::~Window() {
    SDL_DestroyWindow(m_Parts->Shown);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    SDL_TLSCleanup();  // what SDL keeps for this thread, which may end now
}

unsigned long Window::Number() const { return SystemWindow(m_Parts->Shown).window; }

void TellPlayer(const std::string& trouble) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Ashvane", trouble.c_str(), nullptr);
    SDL_TLSCleanup();
}

bool Window::IsInFront() const { return m_Parts->IsInFront; }

void Window::TakeSize() {
    InputState& input = PerWorld<InputState>();
    SDL_GetWindowSizeInPixels(m_Parts->Shown, &input.Width, &input.Height);
}

void Window::Change(int what) {
    InputState& input = PerWorld<InputState>();
    if (what == SDL_WINDOWEVENT_SIZE_CHANGED) TakeSize();
    if (what == SDL_WINDOWEVENT_FOCUS_GAINED) {
        input.Focus(true);
        m_Parts->HadFocus = m_Parts->IsInFront = true;
    }
    if (what == SDL_WINDOWEVENT_FOCUS_LOST) {
        input.Focus(false);
        m_Parts->IsInFront = !m_Parts->HadFocus;
        m_Parts->LetGo();
    }
    if (what == SDL_WINDOWEVENT_MINIMIZED || what == SDL_WINDOWEVENT_RESTORED) {
        input.Pause(what == SDL_WINDOWEVENT_MINIMIZED);
    }
}

void Window::Read() {
    SDL_Event event;
    while (SDL_PollEvent(&event) != 0) {
        switch (event.type) {
            case SDL_QUIT:
                PerWorld<Loop>().Quit();
                break;
            case SDL_KEYDOWN:
            case SDL_KEYUP:
                m_Parts->Read(event.key);
                break;
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                m_Parts->Read(event.button);
                break;
            case SDL_MOUSEMOTION:
                m_Parts->Move(Mouse, FromLowerLeft(float(event.motion.x), float(event.motion.y)));
                break;
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP:
                m_Parts->Read(event.tfinger);
                break;
            case SDL_WINDOWEVENT:
                Change(event.window.event);
                break;
            default:
                break;
        }
    }
}

}  // namespace Ashvane::Engine
