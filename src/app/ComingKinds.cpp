#include "app/ComingKinds.h"

#include "engine/data/LaterKinds.h"

namespace Ashvane {

void AnnounceComingKinds() {
    Engine::LaterKinds::Expect({
        "AbilityIntensifyItemView",
        "AbilityItemView",
        "Animation",
        "ArtemisStyleItemView",
        "Other",
        "RemouldAbilityItemView",
    });
}

}  // namespace Ashvane
