#pragma once

#include "levels/Fwd.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// Wishes that change the hero's own abilities.
class RemouldAbilityChooseView : public ViewBase {
public:
    using ViewBase::ViewBase;

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }
    void SetHammer(RemouldHammer& hammer);  // then it shows itself
};

}  // namespace Ashvane
