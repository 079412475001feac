/*
 * Keeps the throw, and with it the error header, out of the list's template header.
 */
#include "core/events/PriorityList.h"

#include "engine/base/Error.h"

namespace Ashvane {

void ThrowTakenOut() { throw Engine::Error("something was taken out of the list while it was walked"); }

}  // namespace Ashvane
