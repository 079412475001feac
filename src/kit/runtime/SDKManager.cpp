/*
 * Registers the empty `SDKManager` component as a kind for content.
 */
#include "kit/runtime/SDKManager.h"

#include "engine/data/Kinds.h"

namespace Ashvane {

using Halvexkit::SDKManager;
CONTENT_KIND(Engine::Component, SDKManager);

}  // namespace Ashvane
