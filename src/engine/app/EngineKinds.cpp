#include "engine/app/EngineKinds.h"

#include "engine/animation/Animation.h"
#include "engine/assets/AssetKinds.h"
#include "engine/cameras/Cameras.h"

namespace Ashvane::Engine {

void AddEngineKinds() {
    AddAssetKinds();
    AddAnimationKinds();
    AddCameraKinds();
}

}  // namespace Ashvane::Engine
