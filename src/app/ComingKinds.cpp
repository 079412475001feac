/*
 * Hands the engine two kind names to expect from later code.
 */
#include "app/ComingKinds.h"

#include "engine/data/LaterKinds.h"

namespace Ashvane {

void AnnounceComingKinds() {
    Engine::LaterKinds::Expect({
        "Animation",
        "Other",
    });
}

}  // namespace Ashvane
