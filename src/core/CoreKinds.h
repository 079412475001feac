#pragma once

namespace Ashvane {

void AddCoreKinds();  // announces this folder's components and assets, so that content files can name them

}  // namespace Ashvane
