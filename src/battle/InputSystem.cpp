#include "battle/InputSystem.h"

#include <algorithm>

#include "core/time/MonoManager.h"
#include "engine/input/Input.h"

namespace Ashvane {

using Engine::Key;
using Engine::Vector2;

namespace {

Vector2 HeldDirection() {
    constexpr struct {
        Engine::Key Key;
        Vector2 Way;
    } ways[] = {{Key::W, {0, 1}}, {Key::S, {0, -1}}, {Key::A, {-1, 0}}, {Key::D, {1, 0}}};
    Vector2 direction;
    for (const auto& [key, way] : ways) {
        if (Engine::Input::Held(key)) direction += way;
    }
    return direction;
}

}  // namespace

// Keys are read before the hero's controller updates, so that the hero reacts in the same frame.
void InputSystem::Start() {
    MonoManager::Instance().RegisterUpdate(Engine::Bind<&InputSystem::OnUpdate>(*this), 1,
                                           MonoManager::UpdateMonoOrder::Pre);
    SystemBase::Start();
}

void InputSystem::SetPlayerCanNotControl(ControlType controlType) {
    m_ControlTypes.push_back(controlType);
    TellLocksChanged(false);
}

void InputSystem::SetPlayerCanControl(ControlType controlType) {
    const auto lock = std::ranges::find(m_ControlTypes, controlType);
    if (lock != m_ControlTypes.end()) m_ControlTypes.erase(lock);
    if (m_ControlTypes.empty()) TellLocksChanged(true);
}

// Listeners clear the direction, so held keys are reported again.
void InputSystem::TellLocksChanged(bool canControl) {
    m_KeyDirection = {};
    PlayerLoseControl.Raise(canControl);
}

void InputSystem::OnMoveCallBack(Vector2 direction) {
    constexpr float Nothing = 1e-5f;  // shorter vectors have no direction
    const float length = Length(direction);
    MoveDirChangedEvent.Raise(length < Nothing ? direction : direction / length);
}

void InputSystem::OnUpdate() {
    if (!GetPlayerControlState()) return;
    const struct {
        Engine::Key Key;
        const Engine::Event<bool>& Told;
    } buttons[] = {{Key::J, NormalAttackStateChangedEvent},
                   {Key::K, SpecialAttackStateChangedEvent},
                   {Key::L, GodLikeStateChangedEvent},
                   {Key::Space, DashStateChangedEvent}};
    for (const auto& [key, told] : buttons) {
        if (Engine::Input::Down(key)) OnBoolEventCallBack(told, true);
        if (Engine::Input::Up(key)) OnBoolEventCallBack(told, false);
    }
    // Reported only when it changes, because the stick on the screen sets the direction, too.
    if (const Vector2 direction = HeldDirection(); direction != m_KeyDirection) {
        m_KeyDirection = direction;
        OnMoveCallBack(direction);
    }
}

}  // namespace Ashvane
