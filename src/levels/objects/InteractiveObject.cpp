/*
 * Turns contacts with the player's layer into calls to `InteractiveObjectSystem`, and the system's
 * answers into what the player sees and hears. The system calls back `SetTriggered`, which runs
 * the animations and sound and, for objects used with a button, also switches the input stage.
 * `CompareTo` gives the system its order by distance.
 */
#include "levels/objects/InteractiveObject.h"

#include <algorithm>

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/events/EventDispatcher.h"
#include "core/helpers/LayerDefine.h"
#include "core/systems/SystemController.h"
#include "data/LocalizationSystem.h"
#include "engine/base/Text.h"
#include "engine/scene/LiveList.h"
#include "engine/scene/SceneObject.h"
#include "levels/objects/GameEvents.h"
#include "levels/objects/InteractiveObjectSystem.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

Engine::Collider* InteractiveObject::Collider() {
    if (m_Collider) return m_Collider.Get();
    const std::vector<Engine::Collider*> colliders = Object().All<Engine::Collider>();
    const auto trigger = std::ranges::find(colliders, true, &Engine::Collider::IsTrigger);
    // A single collider is taken even when it is no trigger. Among several the first trigger wins.
    // Several without a trigger give null, and then the next call searches again.
    m_Collider = colliders.size() == 1 ? colliders.front() : trigger != colliders.end() ? *trigger : nullptr;
    return m_Collider.Get();
}

// Compares horizontal distances.
int InteractiveObject::CompareTo(const InteractiveObject& other) const {
    const PlayerActor* const hero = Hero();
    // Without a hero all objects count as equal, so a stable sort leaves their order alone.
    if (hero == nullptr) return 0;
    const auto distance = [&](const InteractiveObject& object) {
        const Engine::Vector3 way = hero->Position() - object.GetTransform().Position();
        return way.x * way.x + way.z * way.z;
    };
    const float own = distance(*this), others = distance(other);
    // The farther object sorts first, so the nearest ends up last: squared distances of 9 for this
    // one and 4 for the other give -1.
    return own > others ? -1 : own < others ? 1 : 0;
}

void InteractiveObject::SetTriggered(bool isTriggered) {
    // A repeated call with the same state does nothing, so animations, sounds and input events
    // come once for each change.
    if (m_IsTriggered == isTriggered) return;
    m_IsTriggered = isTriggered;
    isTriggered ? OnTriggered() : OnTriggerCancel();
    if (GetObjectType() == ObjectType::Operation) ShowHideOperUI(isTriggered);
}

void InteractiveObject::ShowHideOperUI(bool isShow) const {
    if (isShow) {
        const auto textOr = [](const std::string& own, Tables::TextId usual) {
            return own.empty() ? Localized(usual) : own;
        };
        EventDispatcher<GameEvent::InputStageChanged>::Invoke(
            {.Stage = InputStage::Interactive,
             .HasExtraEvent = HasExtraEvent(),
             .InteractiveType = GetInteractiveIconType(),
             .Tips = {textOr(InteractiveTips, Tables::TextId::Touch),
                      textOr(ExtraInteractiveTips, Tables::TextId::AnotherReward)}});
    } else {
        EventDispatcher<GameEvent::RecoverInputStage>::Invoke({});
    }
}

void InteractiveObject::PlayTriggered(std::string_view state) {
    if (!TriggeredAnimators) return;
    for (const auto& animator : *TriggeredAnimators) {
        if (animator) animator->Play(Engine::NameHash(state));
    }
}

void InteractiveObject::OnTriggered() {
    PlayTriggered("Active");
    if (TriggeredAnimators && IsLevelReward()) SystemController::AudioSystem->Play2DSound("AU_Reward_Interactive");
}

void InteractiveObject::OnTriggerCancel() {
    // An object that is used up is also left afterwards, and "Inactive" must not replace its
    // "Finish".
    if (!m_IsLoseEffect) PlayTriggered("Inactive");
}

void InteractiveObject::OnInteractiveEnd() {
    m_IsLoseEffect = true;
    PlayTriggered("Finish");
}

void InteractiveObject::OnWake() { Object().Layer = LayerDefine::Interactor().Index; }

void InteractiveObject::OnEnable() { Engine::LiveList<InteractiveObject>::Enter(*this); }

void InteractiveObject::OnDisable() {
    Engine::LiveList<InteractiveObject>::Leave(*this);
    // A disabled object gives up its button here without waiting for the contact to end. If it
    // wasn't touched, the call changes nothing.
    SystemController::InteractiveObjectSystem->OnObjectTriggerExit(*this);
}

void InteractiveObject::OnTriggerEnter(Engine::Collider& other) {
    if (IsCanTriggerNow() && other.Object().Layer == LayerDefine::Player().Index) {
        SystemController::InteractiveObjectSystem->OnObjectTriggered(*this);
    }
}

void InteractiveObject::OnTriggerExit(Engine::Collider& other) {
    IsInteractiveDisable = false;
    if (IsCanTriggerNow() && other.Object().Layer == LayerDefine::Player().Index) {
        SystemController::InteractiveObjectSystem->OnObjectTriggerExit(*this);
    }
}

}  // namespace Ashvane
