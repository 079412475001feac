#include "app/ComingKinds.h"

#include "engine/data/LaterKinds.h"

namespace Ashvane {

void AnnounceComingKinds() {
    Engine::LaterKinds::Expect({
        "Animation",
        "EnterAssetCheck",
        "Other",
        "PositionNotifyIcon",
        "PositionNotifyManager",
    });
}

}  // namespace Ashvane
