#pragma once

namespace Ashvane {

void AddScreenKinds();  // what content may hold of this folder

}  // namespace Ashvane
