#pragma once

#include "engine/base/Event.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// An area of a trap that reports objects entering and leaving it.
class TriggerDetector : public Engine::Component {
public:
    void Initialize(int layerMask) { m_DetectLayers = layerMask; }  // only objects on these layers are reported

    Engine::Event<Engine::SceneObject&> OnTargetDetected, OnDetectedExit;

protected:
    void OnTriggerEnter(Engine::Collider& other) override;
    void OnTriggerExit(Engine::Collider& other) override;

private:
    int m_DetectLayers = 0;
};

}  // namespace Ashvane
