#pragma once

namespace Ashvane {

void AddUIKinds();  // what content may hold of this folder

}  // namespace Ashvane
