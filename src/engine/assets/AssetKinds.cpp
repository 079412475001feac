#include "engine/assets/AssetKinds.h"

#include "engine/assets/DataAssets.h"
#include "engine/assets/Model.h"
#include "engine/assets/SceneAsset.h"
#include "engine/assets/Template.h"
#include "engine/data/Kinds.h"
#include "engine/scene/DescribeScene.h"

namespace Ashvane::Engine {

void AddAssetKinds() {
    Kinds<Component>::Add<Transform>("Transform");
    Kinds<Asset>::Add<Template>("template");
    Kinds<Asset>::Add<SceneAsset>("scene");
    Kinds<Asset>::Add<Model>("model");
    Kinds<Asset>::Add<TextAsset>("text");
    Kinds<Asset>::Add<BytesAsset>("bytes");
    Kinds<Asset>::Add<FontAsset>("font");
}

}  // namespace Ashvane::Engine
