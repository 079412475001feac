#pragma once

#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

class RebirthLoadingView;

// The animation of one hero's way back to the hub.
class IRebirthLoadingViewSchema {
public:
    virtual ~IRebirthLoadingViewSchema() = default;
    virtual void Begin(RebirthLoadingView& view) = 0;  // sets up the first picture
    virtual Engine::Routine Perform(Engine::Ref<RebirthLoadingView> view) = 0;
};

}  // namespace Ashvane
