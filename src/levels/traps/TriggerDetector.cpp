/*
 * Passes physics contacts on to the trap, but only for objects whose layer is in the mask given to
 * Initialize; the mask starts at 0, so before that call nothing is reported.
 */
#include "levels/traps/TriggerDetector.h"

#include "engine/data/Kinds.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, TriggerDetector);

void TriggerDetector::OnTriggerEnter(Engine::Collider& other) {
    if (Engine::LayerMask(other.Object().Layer) & m_DetectLayers) OnTargetDetected.Raise(other.Object());
}

void TriggerDetector::OnTriggerExit(Engine::Collider& other) {
    if (Engine::LayerMask(other.Object().Layer) & m_DetectLayers) OnDetectedExit.Raise(other.Object());
}

}  // namespace Ashvane
