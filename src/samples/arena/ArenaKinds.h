#pragma once

namespace Ashvane {

void AddArenaKinds();

}  // namespace Ashvane
