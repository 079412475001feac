/*
 * Switches a graphic between two alpha values, either faded over `Duration` or at once.
 */
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Graphic.h"
#include "screens/feedback/InteractionTransition.h"

namespace Ashvane {

class AlphaTransition : public InteractionTransition {
public:
    Engine::Ref<Engine::Graphic> TargetGraphic;
    float AlphaOn = 1, AlphaOff = 0;
    float Duration = 0.1f;  // seconds

    // The two methods below use `TargetGraphic` without a check, so they may be called only if
    // this returns true.
    bool CanTransition() const override { return bool(TargetGraphic); }
    void DoStateTransition(bool isOn) override { TargetGraphic->FadeAlpha(isOn ? AlphaOn : AlphaOff, Duration); }
    void ImmediatelyTransition(bool isOn) override { TargetGraphic->SetAlpha(isOn ? AlphaOn : AlphaOff); }
};

DESCRIBE(AlphaTransition, (), TargetGraphic, AlphaOn, AlphaOff, Duration);

CONTENT_KIND(Engine::Component, AlphaTransition);

}  // namespace Ashvane
