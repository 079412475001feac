/*
 * Declares the pooled sound player as a component for content.
 */
#include "engine/data/Kinds.h"
#include "sounds/AudioElement.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, AudioElement);

}  // namespace Ashvane
