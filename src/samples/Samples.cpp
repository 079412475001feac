#include "samples/Samples.h"

#include "engine/data/Kinds.h"
#include "samples/Rehearsal.h"

DESCRIBE(Ashvane::Rehearsal, (), States, Pause);

namespace Ashvane {

using namespace Engine;

void AddSampleKinds() {
    Kinds<Component>::Add<Rehearsal>("Rehearsal");
    Kinds<StateBehaviour>::Add<StatePrinter>("StatePrinter");
}

}  // namespace Ashvane
