#pragma once

#include <array>
#include <limits>

#include "core/helpers/Flags.h"
#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane {

enum class InputType { Dash, NormalAttack, SpecialAttack, Godlike };  // the actions that the player can ask for

enum class InputState {
    None = 0,
    Down = 1,  // pressed in this frame
    Hold = 2,
    Up = 4,  // released in this frame
    All = -1
};
template <> inline constexpr bool IsFlags<InputState> = true;

// The player's current input. A press stays valid for a moment, so that it isn't lost when it comes too early. While a
// control lock is held there is no input.
class LocalPlayerInput : public Engine::Component {
public:
    static constexpr int InputTypeCount = 4;

    // Up on the screen is +y, which is (1, 0, 1) in the world.
    void SetDirection(Engine::Vector2 direction);
    void Dash(bool pressed) { EnqueueInput(InputType::Dash, pressed); }
    void NormalAttack(bool pressed) { EnqueueInput(InputType::NormalAttack, pressed); }
    void SpecialAttack(bool pressed) { EnqueueInput(InputType::SpecialAttack, pressed); }
    void Godlike(bool pressed) { EnqueueInput(InputType::Godlike, pressed); }
    void EnqueueInput(InputType inputType, bool pressed);
    void ClearInput();
    void ToggleInputAction(bool enable) { m_CanInputAction = enable; }  // false: the hero can only walk

    Engine::Vector3 Direction() const;  // on the ground; the length is 1 or 0
    // Whether the action is in one of these states. For `Down`, a recent press counts, too. This call then uses the
    // press up.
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
