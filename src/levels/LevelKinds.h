#pragma once

namespace Ashvane {

void AddLevelKinds();  // what content may hold of this folder

}  // namespace Ashvane
