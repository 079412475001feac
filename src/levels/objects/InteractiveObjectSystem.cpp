/*
 * Keeps a list of the touched objects that need a button and makes at most one of them active. The
 * first one touched becomes active at once; from the second on, a routine sorts the list and hands
 * the button to the nearest. Objects that work by touch alone bypass the list. Button presses go
 * to the active object.
 */
#include "levels/objects/InteractiveObjectSystem.h"

#include <algorithm>
#include <limits>

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

void InteractiveObjectSystem::Start() {
    constexpr float Nowhere = -std::numeric_limits<float>::infinity();
    // No real position equals this one, so the routine sorts on its first pass if the hero touches
    // several objects.
    m_PlayerPosLastFrame = {Nowhere, Nowhere, Nowhere};
    m_IsSystemStarted = true;
    SystemController::LocalPlayerSystem->RoleChangedEvent.Add(
        Engine::Bind<&InteractiveObjectSystem::OnRoleChanged>(*this));
    SystemBase::Start();
}

void InteractiveObjectSystem::OnEnd() {
    m_TriggeredOperObjs.clear();
    if (m_MultiObjCheckTask) m_MultiObjCheckTask->Interrupt();
    m_MultiObjCheckTask = nullptr;
    m_IsSystemStarted = false;
}

void InteractiveObjectSystem::Activate(InteractiveObject* object) {
    // The old object goes first: its cancel event restores the input stage, and would otherwise
    // take away the stage that the new object has just set.
    if (ActiveObject) ActiveObject->SetTriggered(false);
    ActiveObject = object;
    if (object != nullptr) object->SetTriggered(true);
}

void InteractiveObjectSystem::OnObjectTriggered(InteractiveObject& object) {
    if (object.GetObjectType() == InteractiveObject::ObjectType::Trigger) return object.SetTriggered(true);
    // References to destroyed objects must not count in the sizes tested below.
    std::erase_if(m_TriggeredOperObjs, [](const auto& touched) { return !touched; });
    m_TriggeredOperObjs.emplace_back(&object);
    if (m_TriggeredOperObjs.size() == 1) Activate(&object);
    // One routine is enough: it keeps running when the list shrinks, until `OnEnd` interrupts it.
    if (m_TriggeredOperObjs.size() > 1 && m_MultiObjCheckTask == nullptr) {
        m_MultiObjCheckTask = Task::Create(CheckActiveObject());
    }
}

void InteractiveObjectSystem::OnObjectTriggerExit(InteractiveObject& object) {
    if (object.GetObjectType() == InteractiveObject::ObjectType::Trigger) return object.SetTriggered(false);
    const auto touched = std::ranges::find(m_TriggeredOperObjs, &object, &Engine::Ref<InteractiveObject>::Get);
    if (touched == m_TriggeredOperObjs.end()) return;
    m_TriggeredOperObjs.erase(touched);
    if (ActiveObject.Get() != &object) return;
    // A single remaining object takes over at once. With two or more, none is active until the
    // routine's next pass picks the nearest, about 0.125 seconds later at most.
    Activate(m_TriggeredOperObjs.size() == 1 ? m_TriggeredOperObjs.front().Get() : nullptr);
}

void InteractiveObjectSystem::HandleInteractive() {
    // Keeps hold of the used object, because leaving it below can make another one active, and the
    // event must not go to that one.
    const Engine::Ref<InteractiveObject> object = ActiveObject;
    if (!object || object->IsInteractiveDisable) return;
    object->IsInteractiveDisable = true;
    if (object->IsLevelReward()) SystemController::AudioSystem->Play2DSound("AU_Reward_Interact");
    if (object->IsDestroyWhenInteractive()) {
        object->OnInteractiveEnd();
        OnObjectTriggerExit(*object);
    }
    // Tested again, since the calls above may have destroyed the object.
    if (object) object->InvokeInteractiveEvent();
}

void InteractiveObjectSystem::HandleExtraInteractive() {
    if (ActiveObject) ActiveObject->InvokeExtraInteractiveEvent();
}

void InteractiveObjectSystem::Clear() {
    Activate(nullptr);
    m_TriggeredOperObjs.clear();
}

Engine::Routine InteractiveObjectSystem::CheckActiveObject() {
    constexpr float Interval = 0.125f;  // seconds
    while (m_IsSystemStarted) {
        std::erase_if(m_TriggeredOperObjs, [](const auto& touched) { return !touched; });
        const PlayerActor* const hero = Hero();
        const Engine::Vector3 position = hero != nullptr ? hero->Position() : Engine::Vector3();
        if (hero != nullptr && m_TriggeredOperObjs.size() > 1) {
            if (position != m_PlayerPosLastFrame) {
                std::ranges::stable_sort(m_TriggeredOperObjs,
                                         [](const auto& one, const auto& other) { return one->CompareTo(*other) < 0; });
            }
            InteractiveObject* const nearest = m_TriggeredOperObjs.back().Get();
            if (nearest != ActiveObject.Get()) Activate(nearest);
        }
        m_PlayerPosLastFrame = position;
        co_yield Engine::Wait::Seconds(Interval);
    }
}

}  // namespace Ashvane
