#include "engine/app/EngineKinds.h"

#include "engine/assets/AssetKinds.h"

namespace Ashvane::Engine {

void AddEngineKinds() { AddAssetKinds(); }

}  // namespace Ashvane::Engine
