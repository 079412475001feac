/*
 * Fades a graphic's tint between two colours. A request only stores the target, and each frame
 * then moves the current percent towards it, so a reversal halfway continues from the colour on
 * show.
 */
#include <algorithm>

#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "engine/scene/References.h"
#include "engine/ui/Graphic.h"
#include "screens/feedback/InteractionTransition.h"

namespace Ashvane {

class ColorTransition : public InteractionTransition {
public:
    Engine::Ref<Engine::Graphic> TargetGraphic;
    Engine::Color ColorOn{1, 1, 1, 1}, ColorOff{0.5f, 0.5f, 0.5f, 1};
    float Duration = 0.1f;  // seconds

    bool CanTransition() const override { return bool(TargetGraphic); }
    void DoStateTransition(bool isOn) override { m_TargetPercent = isOn ? 1 : 0; }
    void ImmediatelyTransition(bool isOn) override {
        DoStateTransition(isOn);
        Show(m_TargetPercent);
    }

protected:
    void OnFrame() override {
        if (!CanTransition() || m_CurrentPercent == m_TargetPercent) return;
        const float step = Duration > 0 ? Engine::Time::Delta() / Duration : 1;
        // Clamping the target to one step around the current percent ends exactly on it. With
        // Duration 0.1 and a frame of 0.02 s the step is 0.2, so 0.9 goes to 1, not 1.1.
        Show(std::clamp(m_TargetPercent, m_CurrentPercent - step, m_CurrentPercent + step));
    }

private:
    void Show(float percent) {
        m_CurrentPercent = percent;
        TargetGraphic->Tint = Lerp(ColorOff, ColorOn, percent);
    }

    float m_CurrentPercent = 0, m_TargetPercent = 0;  // 0: off, 1: on
};

DESCRIBE(ColorTransition, (), TargetGraphic, ColorOn, ColorOff, Duration);

CONTENT_KIND(Engine::Component, ColorTransition);

}  // namespace Ashvane
