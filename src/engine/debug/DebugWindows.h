#pragma once

#include <memory>

#include "engine/debug/DebugGui.h"
#include "engine/render/DrawList.h"

namespace Ashvane::Engine {

// The console's windows of one frame, and what they remember from one to the next.
class DebugWindows {
public:
    DebugWindows();
    ~DebugWindows();

    void Begin();                // when the first window of a frame is opened; nothing for the others
    void Draw(DrawList& paint);  // those of this frame

    void Need(std::string_view letters);  // they are drawn from the next frame on, if they weren't yet
    Vector2& ScrolledTo(unsigned area);   // where each scrolled area stood last

    DebugGui::Skin Skin;

private:
    struct State;

    void MakeLetters();
    void TakeTouches();

    std::unique_ptr<State> m_State;
};

}  // namespace Ashvane::Engine
