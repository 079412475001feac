#pragma once

namespace Ashvane {

void AddEffectKinds();  // what content may hold of this folder

}  // namespace Ashvane
