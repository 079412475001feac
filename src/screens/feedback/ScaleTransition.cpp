#include "engine/animation/Tween.h"
#include "engine/data/Kinds.h"
#include "engine/scene/Transform.h"
#include "screens/feedback/InteractionTransition.h"

namespace Ashvane {

// Each direction is completed before the other one begins, so that a short tap stays visible.
class ScaleTransition : public InteractionTransition {
public:
    float Scale = 1.5f;
    float Duration = 0.1f;  // seconds

    bool CanTransition() const override { return true; }
    void DoStateTransition(bool isOn) override {
        (isOn ? m_TriggerOn : m_TriggerOff) = true;
        if (m_IsTranslating) return;
        m_IsTranslating = true;
        (isOn ? m_TranslateOn : m_TranslateOff).Restart();
    }
    void ImmediatelyTransition(bool isOn) override {
        const float scale = isOn ? Scale : 1;
        GetTransform().SetLocalScale({scale, scale, scale});
    }

protected:
    void OnEnable() override {
        const Engine::Vector3 on{Scale, Scale, Scale};
        m_Usual = GetTransform().LocalScale();
        m_IsTranslating = m_TriggerOn = m_TriggerOff = false;
        m_TranslateOn = Engine::TweenScale(GetTransform(), m_Usual, on, Duration,
                                           Engine::Bind<&ScaleTransition::OnTransitionOnComplete>(*this), false);
        m_TranslateOff = Engine::TweenScale(GetTransform(), on, m_Usual, Duration,
                                            Engine::Bind<&ScaleTransition::OnTransitionOffComplete>(*this), false);
    }

    void OnDisable() override {  // otherwise the next OnEnable would take a pressed button's size for the usual one
        m_TranslateOn.Kill();
        m_TranslateOff.Kill();
        GetTransform().SetLocalScale(m_Usual);
    }

private:
    void OnTransitionOnComplete() {
        m_TriggerOn = false;
        m_IsTranslating = m_TriggerOff;
        if (m_TriggerOff) m_TranslateOff.Restart();
    }
    void OnTransitionOffComplete() {
        m_TriggerOff = false;
        m_IsTranslating = m_TriggerOn;
        if (m_TriggerOn) m_TranslateOn.Restart();
    }

    Engine::Vector3 m_Usual;  // the scale of the widget that isn't pressed
    Engine::Tween m_TranslateOn, m_TranslateOff;
    bool m_IsTranslating = false;
    bool m_TriggerOn = false, m_TriggerOff = false;  // requested or running
};

DESCRIBE(ScaleTransition, (), Scale, Duration);

CONTENT_KIND(Engine::Component, ScaleTransition);

}  // namespace Ashvane
