#pragma once

namespace Ashvane::Engine {

void AddEngineKinds();  // components, assets and object keys of all the engine's folders

}  // namespace Ashvane::Engine
