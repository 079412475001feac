#pragma once

#include "core/systems/SystemBase.h"
#include "ui/ViewFactory.h"

namespace Ashvane {

// Shows the game's screens.
class ViewSystem : public SystemBase {
public:
    void Show(ViewFactory::ViewId view);
};

}  // namespace Ashvane
