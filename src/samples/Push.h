#pragma once

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Moves its object's character controller at a constant velocity, and logs each side on which it collides.
class Push : public Engine::Component {
public:
    Engine::Vector3 Velocity;

protected:
    void OnFixed() override;

private:
    bool m_Slides = false;
};

// Logs colliders that enter or leave its object's triggers.
class Gatekeeper : public Engine::Component {
protected:
    void OnTriggerEnter(Engine::Collider& other) override;
    void OnTriggerExit(Engine::Collider& other) override;
};

}  // namespace Ashvane
