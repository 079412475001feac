#pragma once

#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/cameras/Fwd.h"

namespace Ashvane::Engine {

// One shake of the view.
struct Impulse {
    Vector3 Swing;
    float Frequency = 1, Sustain = 0;
    float Passed = 0;  // seconds since it was fired

    bool Over() const;
    Vector3 Offset() const;
};

// The world's virtual cameras, brains and impulses.
class CameraStage {
public:
    void Enter(VirtualCamera& camera);
    void Enter(CameraBrain& brain);
    void Shake(Impulse impulse) { m_Impulses.push_back(impulse); }
    void Step(float seconds);

private:
    std::vector<Ref<VirtualCamera>> m_Cameras;  // in the order they were enabled
    std::vector<Ref<CameraBrain>> m_Brains;
    std::vector<Impulse> m_Impulses;
};

}  // namespace Ashvane::Engine
