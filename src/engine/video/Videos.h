#pragma once

namespace Ashvane::Engine {

class DrawList;

class Videos {
public:
    static void Step();                 // the frame's video step
    static void Draw(DrawList& under);  // draws behind the UI; decodes only pictures that are shown
};

void AddVideoKinds();  // films and their player

}  // namespace Ashvane::Engine
