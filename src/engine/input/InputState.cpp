/*
 * Turns reported input into the state that game code reads during one frame. Reports only join a
 * queue; Advance clears the previous frame's one-frame results, then applies the queue in order,
 * so the state stays put between two calls. The functions in Input and Screen read the current
 * world's InputState through PerWorld.
 */
#include "engine/input/InputState.h"

#include <utility>

#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

void InputState::Touch(int id, Vector2 position) {
    m_Coming.push_back({Change::Touch, {}, {TouchEvent::Kind::Begin, id, position}});
}

void InputState::Lift(int id) { m_Coming.push_back({Change::TouchEnd, {}, {TouchEvent::Kind::End, id, {}}}); }

void InputState::Focus(bool focused) {
    m_Coming.push_back({focused ? Change::FocusGained : Change::FocusLost, {}, {}});
}

void InputState::Advance() {
    m_Down = m_Up = {};
    m_TouchEvents.clear();
    m_FocusChanged = m_PauseChanged = false;
    // Later changes build on earlier ones: a key pressed and lifted between two calls ends with
    // Down and Up both true and Held false.
    for (const Change& change : std::exchange(m_Coming, {})) Apply(change);
}

void InputState::Apply(const Change& change) {
    const int key = int(change.Which);
    const TouchEvent& finger = change.Finger;
    switch (change.What) {
        case Change::KeyDown:
            // A repeated report for a key that is already held changes nothing, so Down lasts one
            // frame.
            if (!std::exchange(m_Held[key], true)) m_Down[key] = true;
            break;
        case Change::KeyUp:
            if (std::exchange(m_Held[key], false)) m_Up[key] = true;
            break;
        case Change::Touch: {
            // The map decides between Begin and Move, not the queued kind: Touch queues Begin even
            // for a finger that is already down.
            const bool fresh = m_Touches.insert_or_assign(finger.Id, finger.Position).second;
            m_TouchEvents.push_back(
                {fresh ? TouchEvent::Kind::Begin : TouchEvent::Kind::Move, finger.Id, finger.Position});
            break;
        }
        case Change::TouchEnd:
            if (const auto touch = m_Touches.find(finger.Id); touch != m_Touches.end()) {
                // Lift knows no position, so the event takes the last one stored, which must be
                // read before the erase. An unknown finger, such as one dropped by ReleaseAll,
                // gives no event.
                m_TouchEvents.push_back({TouchEvent::Kind::End, finger.Id, touch->second});
                m_Touches.erase(touch);
            }
            break;
        case Change::FocusGained:
        case Change::FocusLost:
            if (change.What == Change::FocusLost) ReleaseAll();
            m_FocusChanged = m_Focused != (change.What == Change::FocusGained);
            m_Focused = change.What == Change::FocusGained;
            break;
        case Change::PauseBegins:
        case Change::PauseEnds:
            m_PauseChanged = m_Paused != (change.What == Change::PauseBegins);
            m_Paused = change.What == Change::PauseBegins;
            break;
    }
}

// Keys count as released. The UI gets no touch events for this: it reacts to `OnFocus`.
void InputState::ReleaseAll() {
    for (int key = 0; key < KeyCount; key++) {
        if (std::exchange(m_Held[key], false)) m_Up[key] = true;
    }
    m_Touches.clear();
    // Also drops events that earlier changes added in this same Advance.
    m_TouchEvents.clear();
}

namespace Input {

bool Down(Key key) { return PerWorld<InputState>().Down(key); }
bool Held(Key key) { return PerWorld<InputState>().Held(key); }
bool Up(Key key) { return PerWorld<InputState>().Up(key); }
int TouchCount() { return int(PerWorld<InputState>().Touches().size()); }

}  // namespace Input

namespace Screen {

int Width() { return PerWorld<InputState>().Width; }
int Height() { return PerWorld<InputState>().Height; }
int RefreshRate() { return PerWorld<InputState>().RefreshRate; }

}  // namespace Screen

}  // namespace Ashvane::Engine
