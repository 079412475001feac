#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "screens/feedback/InteractionTransition.h"

namespace Ashvane {

// The base of widgets that are on or off and show it by transitions.
class InteractionFeedback : public Engine::Component {
public:
    std::vector<Engine::Ref<InteractionTransition>> Transitions;

    bool IsOn() const { return m_IsOn; }
    void Switch(bool isOn) {
        if (isOn == m_IsOn || !ActiveAndEnabled()) return;
        m_IsOn = isOn;
        DoStateTransition(isOn);
    }

protected:
    void OnStart() override { DoStateTransition(m_IsOn); }

    void SwitchOffAtOnce() {  // also while the widget is being hidden
        m_IsOn = false;
        for (const auto& transition : Transitions) {
            if (transition && transition->CanTransition()) transition->ImmediatelyTransition(false);
        }
    }

private:
    void DoStateTransition(bool isOn) {
        for (const auto& transition : Transitions) {
            if (transition) transition->Switch(isOn);
        }
    }

    bool m_IsOn = false;
};

}  // namespace Ashvane
