#pragma once

#include <optional>
#include <string>
#include <vector>

#include "battle/InputStages.h"
#include "engine/animation/Animator.h"
#include "engine/base/Ref.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// An object that the hero can use: at once by touching it, or with a button. If the hero touches several objects, the
// button belongs to the nearest one, which `InteractiveObjectSystem` finds.
class InteractiveObject : public Engine::Component {
public:
    enum class ObjectType { Trigger, Operation };  // at once, or with a button

    std::string InteractiveTips, ExtraInteractiveTips;  // texts of the two buttons; empty: the usual ones
    // Animators that play the states "Active", "Inactive" and "Finish". Without a list the object makes no sound
    // either.
    std::optional<std::vector<Engine::Ref<Engine::Animator>>> TriggeredAnimators;

    Engine::Collider* Collider();  // the object's trigger, or its only collider; searched at the first call
    bool IsTriggered() const { return m_IsTriggered; }
    void SetTriggered(bool isTriggered);                  // true: the hero touches the object and its button is shown
    int CompareTo(const InteractiveObject& other) const;  // -1: this object is farther from the hero; 1: nearer

    bool IsInteractiveDisable = false;  // the object has been used; reset when the hero leaves it

    virtual ObjectType GetObjectType() const = 0;
    virtual bool HasExtraEvent() const { return false; }
    virtual bool IsDestroyWhenInteractive() const { return true; }  // the object can be used only once
    virtual InteractiveType GetInteractiveIconType() const { return InteractiveType::Common; }
    virtual bool IsCanTriggerNow() const { return true; }
    virtual bool IsLevelReward() const { return false; }

    virtual void OnTriggered();
    virtual void OnTriggerCancel();
    void OnInteractiveEnd();
    virtual void InvokeInteractiveEvent() {}
    virtual void InvokeExtraInteractiveEvent() {}

protected:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnTriggerEnter(Engine::Collider& other) override;
    void OnTriggerExit(Engine::Collider& other) override;

private:
    void PlayTriggered(std::string_view state);
    void ShowHideOperUI(bool isShow) const;

    Engine::Ref<Engine::Collider> m_Collider;
    bool m_IsTriggered = false;
    bool m_IsLoseEffect = false;  // the object has been used up
};

}  // namespace Ashvane
