#pragma once

namespace Ashvane {

void AddCoreKinds();  // the components and assets of this folder that content may name

}  // namespace Ashvane
