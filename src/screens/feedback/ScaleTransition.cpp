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
        m_IsPressed = isOn;
        m_IsPressDue |= isOn;
        if (!m_IsTranslating) Next();
    }
    void ImmediatelyTransition(bool isOn) override {
        const float scale = isOn ? Scale : 1;
        GetTransform().SetLocalScale({scale, scale, scale});
    }

protected:
    void OnEnable() override {
        const Engine::Vector3 on{Scale, Scale, Scale};
        m_Usual = GetTransform().LocalScale();
        m_IsTranslating = m_IsPressed = m_IsPressDue = m_LooksPressed = false;
        const auto next = Engine::Bind<&ScaleTransition::Next>(*this);
        m_TranslateOn = Engine::TweenScale(GetTransform(), m_Usual, on, Duration, next, false);
        m_TranslateOff = Engine::TweenScale(GetTransform(), on, m_Usual, Duration, next, false);
    }

    void OnDisable() override {  // otherwise the next OnEnable would take a pressed button's size for the usual one
        m_TranslateOn.Kill();
        m_TranslateOff.Kill();
        GetTransform().SetLocalScale(m_Usual);
    }

private:
    // Starts the direction that is due, if any. A press that began and ended while the widget went back is shown, too.
    void Next() {
        m_IsTranslating = m_LooksPressed ? !m_IsPressed : m_IsPressDue;
        if (!m_IsTranslating) return;
        m_IsPressDue = false;
        m_LooksPressed = !m_LooksPressed;
        (m_LooksPressed ? m_TranslateOn : m_TranslateOff).Restart();
    }

    Engine::Vector3 m_Usual;  // the scale of the widget that isn't pressed
    Engine::Tween m_TranslateOn, m_TranslateOff;
    bool m_IsTranslating = false;
    bool m_IsPressed = false;     // the latest request
    bool m_IsPressDue = false;    // a press that hasn't been shown yet
    bool m_LooksPressed = false;  // after the present direction
};

DESCRIBE(ScaleTransition, (), Scale, Duration);

CONTENT_KIND(Engine::Component, ScaleTransition);

}  // namespace Ashvane
