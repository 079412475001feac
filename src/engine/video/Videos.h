#pragma once

namespace Ashvane::Engine {

class DrawList;

class Videos {
public:
    static void Step();                 // the frame's video step
    static void Draw(DrawList& under);  // before the interface; only what is seen is decoded
};

void AddVideoKinds();  // films and their player

}  // namespace Ashvane::Engine
