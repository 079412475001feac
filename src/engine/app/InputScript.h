#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/input/InputState.h"

namespace Ashvane::Engine {

// Scripted keys and touches, for pictures of movement and to repeat a situation exactly. A line has a frame, an action
// and its target; positions are in pixels from the upper left corner, "#" begins a comment:
//
//     60 hold W 90          # for 90 frames
//     75 tap J              # down, and up in the next frame
//     80 tap 1100 590       # the same with a finger
//     90 drag 190 550 250 480 40   # from there to there in 40 frames, then let go
class InputScript {
public:
    // Returns the first mistake with its line, or "".
    std::string Read(std::string_view text);

    void Report(int frame, InputState& input);  // reports the actions of this frame

private:
    struct Step {
        bool Ends = false;
        int Finger = 0;  // 0: a key
        Key Which = Key::W;
        Vector2 Position;  // from the upper left corner
    };
    std::string ReadLine(std::string_view line);

    std::multimap<int, Step> m_Steps;
    int m_Fingers = 0;
};

}  // namespace Ashvane::Engine
