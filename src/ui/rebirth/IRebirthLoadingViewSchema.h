#pragma once

#include "engine/loop/Routine.h"

namespace Ashvane {

class RebirthLoadingView;

// What one hero's way back looks like.
class IRebirthLoadingViewSchema {
public:
    virtual ~IRebirthLoadingViewSchema() = default;
    virtual void Begin(RebirthLoadingView& view) = 0;  // its first picture
    virtual Engine::Routine Perform(RebirthLoadingView& view) = 0;
};

}  // namespace Ashvane
