#include "app/ComingKinds.h"

#include "engine/data/LaterKinds.h"

namespace Ashvane {

void AnnounceComingKinds() {
    Engine::LaterKinds::Expect({
        "Animation",
        "Other",
        "PositionNotifyIcon",
        "PositionNotifyManager",
    });
}

}  // namespace Ashvane
