#pragma once

#include <array>
#include <map>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/input/Input.h"

namespace Ashvane::Engine {

struct TouchEvent {
    enum class Kind { Begin, Move, End };
    Kind What;
    int Id;            // id of the finger; the mouse counts as a finger while its left button is held
    Vector2 Position;  // pixels from the lower left corner
};

// Keys, touches and screen size. A device or a test reports changes, which take effect in the next Advance. Each
// touching finger keeps its position.
class InputState {
public:
    void Press(Key key) { m_Coming.push_back({Change::KeyDown, key, {}}); }
    void Lift(Key key) { m_Coming.push_back({Change::KeyUp, key, {}}); }
    void Touch(int id, Vector2 position);  // begins a touch, or moves it
    void Lift(int id);
    void Focus(bool focused);  // losing the focus first releases every key and touch
    void Pause(bool paused) { m_Coming.push_back({paused ? Change::PauseBegins : Change::PauseEnds, {}, {}}); }

    void Advance();  // the frame's input step: applies the reported changes
    bool FocusChanged() const { return m_FocusChanged; }
    bool Focused() const { return m_Focused; }
    bool PauseChanged() const { return m_PauseChanged; }
    bool Paused() const { return m_Paused; }  // the game isn't visible

    bool Down(Key key) const { return m_Down[int(key)]; }
    bool Held(Key key) const { return m_Held[int(key)]; }
    bool Up(Key key) const { return m_Up[int(key)]; }
    const std::map<int, Vector2>& Touches() const { return m_Touches; }
    const std::vector<TouchEvent>& TouchEvents() const { return m_TouchEvents; }  // of this frame, in order

    int Width = 1920, Height = 1080, RefreshRate = 60;

private:
    static constexpr int KeyCount = int(Key::Back) + 1;
    using Keys = std::array<bool, KeyCount>;
    struct Change {
        enum Kind { KeyDown, KeyUp, Touch, TouchEnd, FocusGained, FocusLost, PauseBegins, PauseEnds } What;
        Key Which = Key::W;
        TouchEvent Finger{};
    };
    void Apply(const Change& change);
    void ReleaseAll();

    std::vector<Change> m_Coming;
    Keys m_Down{}, m_Held{}, m_Up{};
    std::map<int, Vector2> m_Touches;
    std::vector<TouchEvent> m_TouchEvents;
    bool m_Focused = true, m_FocusChanged = false;
    bool m_Paused = false, m_PauseChanged = false;
};

}  // namespace Ashvane::Engine
