#pragma once

namespace Ashvane::Engine {

class Timelines {
public:
    static void Step();  // the frame's timeline pass, oldest player first
};

void AddTimelineKinds();  // timelines, their player and clips

}  // namespace Ashvane::Engine
