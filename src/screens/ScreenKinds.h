#pragma once

namespace Ashvane {

void AddScreenKinds();  // announces this folder's components, so that content files can name them

}  // namespace Ashvane
