#pragma once

#include "levels/Fwd.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// Three wishes of a god, of which the hero takes one.
class AbilityChooseView : public ViewBase {
public:
    using ViewBase::ViewBase;

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }
    void SetFlagstoneInfo(BlasphemyFlagstone& stone);  // then it shows itself
};

}  // namespace Ashvane
