/*
 * Declares the marker component to the engine as a content kind.
 */
#include "battle/SeeThroughTarget.h"

#include "engine/data/Kinds.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, SeeThroughTarget);

}  // namespace Ashvane
