#pragma once

#include "engine/scene/Transform.h"
#include "engine/timeline/TimelineClip.h"

namespace Ashvane {

// A clip that keeps the hero turned towards the cut-scene's position. TimeLineSystem sets both transforms.
class ForwardToOrigin : public Engine::TimelineClip {
public:
    Engine::Ref<Engine::Transform> LocalPlayerTrans, LookAtTrans;

    void OnPlay(Engine::TimelinePlayer&) override { Turn(); }
    void OnEvaluate(Engine::TimelinePlayer&) override { Turn(); }

private:
    void Turn();
};

}  // namespace Ashvane
