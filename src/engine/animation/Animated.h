#pragma once

#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// A component that has its turn with the animators, oldest first.
class Animated : public Component {
protected:
    void OnEnable() override;
    virtual void Step() = 0;

private:
    friend class AnimatedList;
};

}  // namespace Ashvane::Engine
