#pragma once

#include "engine/scene/Component.h"

namespace Ashvane {

// Leads one property of one thing between the values that it has when something is on and off.
class InteractionTransition : public Engine::Component {
public:
    virtual bool CanTransition() const = 0;  // it has what it needs
    virtual void DoStateTransition(bool isOn) = 0;
    virtual void ImmediatelyTransition(bool isOn) = 0;

    void Switch(bool isOn) {
        if (CanTransition()) DoStateTransition(isOn);
    }
};

}  // namespace Ashvane
