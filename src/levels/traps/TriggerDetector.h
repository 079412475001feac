#pragma once

#include "engine/base/Event.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// The area around a trap in which it notices or hurts somebody.
class TriggerDetector : public Engine::Component {
public:
    void Initialize(int layerMask) { m_DetectLayers = layerMask; }  // who counts

    Engine::Event<Engine::SceneObject&> OnTargetDetected, OnDetectedExit;

protected:
    void OnTriggerEnter(Engine::Collider& other) override;
    void OnTriggerExit(Engine::Collider& other) override;

private:
    int m_DetectLayers = 0;
};

}  // namespace Ashvane
