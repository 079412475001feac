#pragma once

#include "levels/Fwd.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// Wishes that the hero owns, of which one rises.
class AbilityIntensifyView : public ViewBase {
public:
    using ViewBase::ViewBase;

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }
    void SetGuava(IntensifyGuava& guava);  // then it shows itself
};

}  // namespace Ashvane
