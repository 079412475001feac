#pragma once

#include "engine/base/Listener.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// The screen with the remaining seconds of a challenge, as the challenge room sees it.
class IChallengeCountDown : public ViewBase {
public:
    using ViewBase::ViewBase;
    virtual Engine::Listener<int> GetTimeChangedCallback() = 0;  // call it with the seconds left; 0 hides the screen
};

}  // namespace Ashvane
