#pragma once

#include <memory>

#include "engine/debug/DebugGui.h"
#include "engine/render/DrawList.h"

namespace Ashvane::Engine {

// The debug windows of a frame, and their state between frames.
class DebugWindows {
public:
    DebugWindows();
    ~DebugWindows();

    void Begin();                // call before each window; only the first call of a frame has an effect
    void Draw(DrawList& paint);  // draws the windows of this frame

    void Need(std::string_view letters);  // adds characters to the font; new ones show from the next frame on
    Vector2& ScrolledTo(unsigned area);   // the last scroll position of an area

    DebugGui::Skin Skin;

private:
    struct State;

    void MakeLetters();
    void TakeTouches();

    std::unique_ptr<State> m_State;
};

}  // namespace Ashvane::Engine
