#pragma once

#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/scene/SceneObject.h"
#include "samples/showroom/FloorTouch.h"
#include "samples/showroom/Stick.h"

namespace Ashvane {

// The character of the show room. The stick, the keys W A S D or a finger on the floor move it. It can take the shape
// of any figure below its object, and play the figure's states.
class Visitor : public Engine::Component {
public:
    float Speed = 5;  // metres per second
    Engine::Ref<Engine::Camera> Eye;
    Engine::Ref<Stick> Pad;
    Engine::Ref<FloorTouch> Floor;
    std::vector<Engine::Ref<Engine::SceneObject>> Figures;

    void Choose(int figure);
    Engine::Animator* Figure() const;  // animator of the current figure
    void Perform(const std::string& state);
    Engine::Event<> Changed;  // raised when another figure was chosen

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    Engine::Vector3 Way();  // direction to move in, of length 1 at most

    int m_Figure = 0;
    float m_Pace = 0;  // 0: stands, 1: runs
};

}  // namespace Ashvane
