#pragma once

#include "engine/scene/Transform.h"
#include "engine/timeline/TimelineClip.h"

namespace Ashvane {

// Keeps the hero turned towards where the cut-scene stands. Who they are is said when it is bound.
class ForwardToOrigin : public Engine::TimelineClip {
public:
    Engine::Ref<Engine::Transform> LocalPlayerTrans, LookAtTrans;

    void OnPlay(Engine::TimelinePlayer&) override { Turn(); }
    void OnEvaluate(Engine::TimelinePlayer&) override { Turn(); }

private:
    void Turn();
};

}  // namespace Ashvane
