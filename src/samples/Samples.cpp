#include "samples/Samples.h"

#include "engine/data/Kinds.h"
#include "samples/Patrol.h"
#include "samples/Push.h"
#include "samples/Rehearsal.h"

DESCRIBE(Ashvane::Patrol, (), Places);
DESCRIBE(Ashvane::Push, (), Velocity);
DESCRIBE(Ashvane::Rehearsal, (), States, Pause);

namespace Ashvane {

using namespace Engine;

void AddSampleKinds() {
    Kinds<Component>::Add<Gatekeeper>("Gatekeeper");
    Kinds<Component>::Add<Patrol>("Patrol");
    Kinds<Component>::Add<Push>("Push");
    Kinds<Component>::Add<Rehearsal>("Rehearsal");
    Kinds<StateBehaviour>::Add<StatePrinter>("StatePrinter");
}

}  // namespace Ashvane
