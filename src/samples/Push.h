#pragma once

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Pushes its object's character controller evenly, and logs each side that it meets.
class Push : public Engine::Component {
public:
    Engine::Vector3 Velocity;

protected:
    void OnFixed() override;

private:
    bool m_Slides = false;
};

// Logs who comes into its object's trigger colliders and who leaves.
class Gatekeeper : public Engine::Component {
protected:
    void OnTriggerEnter(Engine::Collider& other) override;
    void OnTriggerExit(Engine::Collider& other) override;
};

}  // namespace Ashvane
