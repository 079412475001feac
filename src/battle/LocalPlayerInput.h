#pragma once

#include <array>
#include <limits>

#include "core/helpers/Flags.h"
#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane {

enum class InputType { Dash, NormalAttack, SpecialAttack, Godlike };  // what the player can ask his hero to do

enum class InputState {
    None = 0,
    Down = 1,  // pressed in this frame
    Hold = 2,
    Up = 4,  // let go in this frame
    All = -1
};
template <> inline constexpr bool IsFlags<InputState> = true;

// What the player wants right now. A press stays good for a moment, so that one that comes too early isn't lost.
// While a control lock is held there is nothing that he wants.
class LocalPlayerInput : public Engine::Component {
public:
    static constexpr int InputTypeCount = 4;

    // Up on the screen is +y, and the world's (1, 0, 1).
    void SetDirection(Engine::Vector2 direction);
    void Dash(bool pressed) { EnqueueInput(InputType::Dash, pressed); }
    void NormalAttack(bool pressed) { EnqueueInput(InputType::NormalAttack, pressed); }
    void SpecialAttack(bool pressed) { EnqueueInput(InputType::SpecialAttack, pressed); }
    void Godlike(bool pressed) { EnqueueInput(InputType::Godlike, pressed); }
    void EnqueueInput(InputType inputType, bool pressed);
    void ClearInput();
    void ToggleInputAction(bool enable) { m_CanInputAction = enable; }  // false: he can only walk

    Engine::Vector3 Direction() const;  // on the ground; its length is 1 or 0
    // Whether the action is in one of these states. Asked for `Down`, a press of a moment ago counts too, and is used
    // up by the answer.
    bool VerifyInput(InputType inputType, InputState inputState);
    bool AnyInput() const;

protected:
    void OnWake() override;
    void OnLate() override;

private:
    struct Action {
        InputState State = InputState::None;
        float PressedAt = Never;  // real time
    };
    static constexpr float Never = std::numeric_limits<float>::lowest();

    static bool CanControl();
    static float InputCacheTime();  // seconds
    static bool IsStillGood(const Action& action);
    void LoseControl(bool) { ClearInput(); }

    Engine::Vector3 m_Direction;
    std::array<Action, InputTypeCount> m_Actions;
    bool m_CanInputAction = true;
};

}  // namespace Ashvane
