#pragma once

#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/scene/SceneObject.h"
#include "samples/showroom/FloorTouch.h"
#include "samples/showroom/Stick.h"

namespace Ashvane {

// Runs through the show room: where the stick, W A S D or a finger on the floor send him. He can take the shape of
// every figure below his object, and plays its clips.
class Visitor : public Engine::Component {
public:
    float Speed = 5;  // metres a second
    Engine::Ref<Engine::Camera> Eye;
    Engine::Ref<Stick> Pad;
    Engine::Ref<FloorTouch> Floor;
    std::vector<Engine::Ref<Engine::SceneObject>> Figures;

    void Choose(int figure);
    Engine::Animator* Figure() const;  // the one he is now
    void Perform(const std::string& state);
    Engine::Event<> Changed;  // another figure

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    Engine::Vector3 Way();  // where he wants to go: at most 1 long

    int m_Figure = 0;
    float m_Pace = 0;  // 0: stands, 1: runs
};

}  // namespace Ashvane
