#pragma once

#include "ui/ViewBase.h"

namespace Ashvane {

// What is seen over a room while the player acts.
class GameMainView : public ViewBase {
public:
    using ViewBase::ViewBase;

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }
};

}  // namespace Ashvane
