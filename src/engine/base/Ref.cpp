/*
 * Throws for a Ref or Lease that has no object.
 */
#include "engine/base/Ref.h"

#include "engine/base/Error.h"

namespace Ashvane::Engine {

void ThrowMissingObject() { throw MissingObject(); }

}  // namespace Ashvane::Engine
