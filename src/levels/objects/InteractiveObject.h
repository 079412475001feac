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

// Something in a room that the hero can use: at once when he touches it, or with a button. Of several that he touches
// the nearest one has the button; `InteractiveObjectSystem` knows which.
class InteractiveObject : public Engine::Component {
public:
    enum class ObjectType { Trigger, Operation };  // at once, or with a button

    std::string InteractiveTips = "触摸", ExtraInteractiveTips = "看视频刷新";  // words on both buttons
    // Play "Active", "Inactive" and "Finish" with the object. Without a list the object also makes no sound.
    std::optional<std::vector<Engine::Ref<Engine::Animator>>> TriggeredAnimators;

    Engine::Collider* Collider();  // its trigger, or the only one it has
    bool IsTriggered() const { return m_IsTriggered; }
    void SetTriggered(bool isTriggered);                  // the hero touches it and has its button
    int CompareTo(const InteractiveObject& other) const;  // -1: it lies farther from the hero; 1: nearer

    bool IsInteractiveDisable = false;  // it is being used; until the hero has left it

    virtual ObjectType GetObjectType() const = 0;
    virtual bool HasExtraEvent() const { return false; }
    virtual bool IsDestroyWhenInteractive() const { return true; }  // one use is all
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
    void OnDisable() override;
    void OnTriggerEnter(Engine::Collider& other) override;
    void OnTriggerExit(Engine::Collider& other) override;

private:
    void PlayTriggered(std::string_view state);
    void ShowHideOperUI(bool isShow) const;

    Engine::Ref<Engine::Collider> m_Collider;
    bool m_IsTriggered = false;
    bool m_IsLoseEffect = false;  // used up
};

}  // namespace Ashvane
