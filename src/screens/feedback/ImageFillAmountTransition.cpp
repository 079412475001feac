/*
 * Moves an image's fill amount between its off and on values. A request stores the target and a
 * signed step, which the following frames add until the target is reached.
 */
#include <algorithm>

#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "screens/feedback/InteractionTransition.h"

namespace Ashvane {

// The change per frame is fixed by the length of the frame in which the transition begins.
class ImageFillAmountTransition : public InteractionTransition {
public:
    Engine::Ref<Engine::Image> TargetImage;
    float FillAmountOn = 1, FillAmountOff = 0;
    float TransitionTime = 0.1f;  // seconds

    bool CanTransition() const override { return TargetImage && TransitionTime > 0; }
    void DoStateTransition(bool isOn) override {
        m_TargetPercent = isOn ? 1 : 0;
        // Dividing is allowed because Switch asks CanTransition first, which demands a positive
        // TransitionTime. A frame of 0.02 s with a time of 0.1 gives 0.2 per frame, thus about
        // five frames.
        m_PercentSpeed = (isOn ? 1 : -1) * Engine::Time::Delta() / TransitionTime;
    }
    void ImmediatelyTransition(bool isOn) override {
        m_TargetPercent = isOn ? 1 : 0;
        Show(m_TargetPercent);
    }

protected:
    void OnFrame() override {
        if (CanTransition() && m_CurrentPercent != m_TargetPercent) Show(m_CurrentPercent + m_PercentSpeed);
    }

private:
    void Show(float percent) {
        // The clamp makes the last step land exactly on 0 or 1, and without it the comparison in
        // OnFrame might never find the target reached.
        m_CurrentPercent = std::clamp(percent, 0.0f, 1.0f);
        TargetImage->Fill = FillAmountOff + (FillAmountOn - FillAmountOff) * m_CurrentPercent;
    }

    float m_CurrentPercent = 0, m_TargetPercent = 0;  // 0: off, 1: on
    float m_PercentSpeed = 0;                         // change per frame
};

DESCRIBE(ImageFillAmountTransition, (), TargetImage, FillAmountOn, FillAmountOff, TransitionTime);

CONTENT_KIND(Engine::Component, ImageFillAmountTransition);

}  // namespace Ashvane
