#pragma once

#include "engine/scene/Component.h"

namespace Ashvane {

// Changes one property of an object between its values for on and off.
class InteractionTransition : public Engine::Component {
public:
    virtual bool CanTransition() const = 0;  // the required references are set
    virtual void DoStateTransition(bool isOn) = 0;
    virtual void ImmediatelyTransition(bool isOn) = 0;

    void Switch(bool isOn) {
        if (CanTransition()) DoStateTransition(isOn);
    }
};

}  // namespace Ashvane
