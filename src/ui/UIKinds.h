#pragma once

namespace Ashvane {

void AddUIKinds();  // announces this folder's components, so that content files can name them

}  // namespace Ashvane
