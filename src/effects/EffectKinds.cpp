/*
 * Makes `VFXInstance` a kind of component that content can hold.
 */
#include "effects/DescribeVFXInstance.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, VFXInstance);

}  // namespace Ashvane
