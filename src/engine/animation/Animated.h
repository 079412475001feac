#pragma once

#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Base of components that the frame's animator pass updates, oldest first.
class Animated : public Component {
protected:
    void OnEnable() override;
    virtual void Step() = 0;

private:
    friend class AnimatedList;
};

}  // namespace Ashvane::Engine
