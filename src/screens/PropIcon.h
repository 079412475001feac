#pragma once

#include "engine/ui/Fwd.h"

namespace Ashvane {

class RowPicture;

// Shows the picture of a prop, or hides the image if there is none.
void ShowPropIcon(RowPicture& picture, Engine::Image& image, int propId);

}  // namespace Ashvane
