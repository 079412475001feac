#pragma once

namespace Ashvane::Engine {

void AddAssetKinds();  // template, scene, text, bytes, curve set, and the objects' transforms

}  // namespace Ashvane::Engine
