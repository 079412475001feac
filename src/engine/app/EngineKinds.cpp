#include "engine/app/EngineKinds.h"

#include "engine/animation/Animation.h"
#include "engine/assets/AssetKinds.h"

namespace Ashvane::Engine {

void AddEngineKinds() {
    AddAssetKinds();
    AddAnimationKinds();
}

}  // namespace Ashvane::Engine
