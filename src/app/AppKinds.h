#pragma once

namespace Ashvane {

void AddAppKinds();  // the components of this folder that content may name

}  // namespace Ashvane
