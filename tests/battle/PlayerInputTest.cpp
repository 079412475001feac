// The player's input on keys and screen, and the input that the hero gets from it.

#include <gtest/gtest.h>

#include "battle/FightingGround.h"
#include "battle/InputSystem.h"
#include "battle/LocalPlayerInput.h"
#include "battle/controls/UIPlayerInput.h"
#include "engine/app/Start.h"
#include "engine/input/InputState.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane {
namespace {

using Engine::Key;
using Engine::Vector2;
using Engine::Vector3;
using Lock = InputSystem::ControlType;

class PlayerInputTest : public testing::Test, public Engine::Tracked {
public:
    void OnControl(bool canControl) { m_Heard.push_back(canControl); }

protected:
    // Asking for `Down` uses up a recent press.
    bool Is(InputType type, InputState state) { return m_Input.VerifyInput(type, state); }
    void Tap(Key key) {
        m_Ground.World.Press(key);
        m_Ground.World.Frame();
        m_Ground.World.Lift(key);
        m_Ground.World.Frame();
    }

    FightingGround m_Ground;
    InputSystem& m_Keys = *SystemController::InputSystem;
    LocalPlayerInput& m_Input = SystemController::LocalPlayerSystem->Input();
    std::vector<bool> m_Heard;
};

const Vector3 ScreenUp = Normalize(Vector3{1, 0, 1}), ScreenRight = Normalize(Vector3{1, 0, -1});

TEST_F(PlayerInputTest, LocksAreCountedAndChangesAreReported) {
    m_Keys.PlayerLoseControl.Add(Engine::Bind<&PlayerInputTest::OnControl>(*this));
    m_Keys.SetPlayerCanNotControl(Lock::UIView);
    m_Keys.SetPlayerCanNotControl(Lock::UIView);
    m_Keys.SetPlayerCanControl(Lock::Scan);  // this lock isn't held
    m_Keys.SetPlayerCanControl(Lock::UIView);
    EXPECT_FALSE(m_Keys.GetPlayerControlState());
    m_Keys.SetPlayerCanControl(Lock::UIView);
    EXPECT_TRUE(m_Keys.GetPlayerControlState());
    m_Keys.SetPlayerCanControl(Lock::UIView);
    EXPECT_EQ(m_Heard, (std::vector<bool>{false, false, true, true}));
}

TEST_F(PlayerInputTest, APressIsGoodForAMomentAndOnlyOnce) {
    Tap(Key::J);
    EXPECT_FALSE(Is(InputType::NormalAttack, InputState::Hold));
    EXPECT_TRUE(Is(InputType::NormalAttack, InputState::Down));
    EXPECT_FALSE(Is(InputType::NormalAttack, InputState::Down));
    Tap(Key::J);
    m_Ground.World.Run(1);
    EXPECT_FALSE(Is(InputType::NormalAttack, InputState::Down));

    m_Ground.World.Press(Key::Space);
    m_Ground.World.Frames(2);
    EXPECT_TRUE(Is(InputType::Dash, InputState::Down));
    EXPECT_TRUE(Is(InputType::Dash, InputState::Down | InputState::Hold));  // the key is still held
    m_Input.ToggleInputAction(false);
    EXPECT_FALSE(Is(InputType::Dash, InputState::Hold));
    EXPECT_FALSE(m_Input.AnyInput());
}

TEST(EarlyInputTest, AKeyPressedWhileTheGameStartsDoesNoHarm) {
    Engine::World world("content", GameFolders());
    Engine::OpenScenes("");
    while (!SystemController::Started()) {
        world.Press(Key::J);
        world.Frame();
        world.Lift(Key::J);
        world.Frame();
    }
    EXPECT_FALSE(SystemController::LocalPlayerSystem->Input().VerifyInput(InputType::Dash, InputState::Down));
}

TEST_F(PlayerInputTest, PressesUnderALockAreIgnored) {
    m_Keys.SetPlayerCanNotControl(Lock::TimeLine);
    m_Ground.World.Press(Key::D);
    Tap(Key::K);
    EXPECT_EQ(m_Input.Direction(), Vector3());
    m_Keys.SetPlayerCanControl(Lock::TimeLine);
    m_Ground.World.Frame();
    EXPECT_FALSE(Is(InputType::SpecialAttack, InputState::All));
    EXPECT_EQ(m_Input.Direction(), ScreenRight);  // the key is still held
}

TEST_F(PlayerInputTest, KeysWalkAlongTheScreenAndAreLetGoWithTheFocus) {
    m_Ground.World.Press(Key::W);
    m_Ground.World.Frame();
    EXPECT_EQ(m_Input.Direction(), ScreenUp);
    m_Ground.World.Press(Key::A);
    m_Ground.World.Press(Key::L);
    m_Ground.World.Frame();
    EXPECT_EQ(m_Input.Direction(), (Vector3{0, 0, 1}));
    Engine::PerWorld<Engine::InputState>().Focus(false);
    m_Ground.World.Frames(2);
    EXPECT_EQ(m_Input.Direction(), Vector3());
    EXPECT_FALSE(Is(InputType::Godlike, InputState::Hold));
}

// The shipped controls, on a screen of 1920 by 1080 pixels.
class ScreenControlsTest : public PlayerInputTest {
protected:
    static constexpr Vector2 Stick{290, 260}, Attack{1714, 196}, Dash{1496, 132};

    ScreenControlsTest() {
        Engine::SceneObject& canvas = Engine::CreateObject("Canvas");
        canvas.Add<Engine::Canvas>();
        const auto request = AddressableUtility::GetGameObject("GameMain", canvas.GetTransform());
        EXPECT_TRUE(m_Ground.RunUntil([&] { return request.Status() != Engine::RequestStatus::None; }, 1));
        m_Controls = request.Result()->Below<UIPlayerInput>().front();
        m_Ground.World.Frame();
    }
    void Touch(Vector2 pixel, int finger = 1) {
        m_Ground.World.Touch(finger, pixel);
        m_Ground.World.Frame();
    }
    void Lift(int finger = 1) {
        m_Ground.World.Lift(finger);
        m_Ground.World.Frame();
    }

    UIPlayerInput* m_Controls = nullptr;
};

TEST_F(ScreenControlsTest, TheStickHasEightDirections) {
    const struct {
        float Angle, Snapped;  // degrees from the top, counterclockwise
    } cases[] = {{0, 0},     {22, 0},    {23, 45},      {67, 45},   {67.5f, 90},   {112, 90},   {120, 135},
                 {158, 180}, {202, 180}, {247.5f, 225}, {248, 270}, {292.5f, 315}, {337.5f, 0}, {350, 0}};
    for (const auto& [angle, snapped] : cases) {
        const auto at = [](float degrees) {
            const float radians = degrees * Engine::Pi / 180;
            return Vector2{-std::sin(radians), std::cos(radians)};
        };
        Touch(Stick + at(angle) * 200);
        EXPECT_EQ(m_Controls->Joystick->MoveDirection(), at(snapped)) << angle;
        EXPECT_NEAR(Length(m_Controls->Joystick->Core->AnchoredPosition), m_Controls->Joystick->Radius, 0.01f);
    }
    Touch(Stick + Vector2{0, 5});
    EXPECT_EQ(m_Input.Direction(), ScreenUp);
    EXPECT_NEAR(m_Controls->Joystick->Core->AnchoredPosition.y, 5, 0.01f);
    m_Ground.World.Frames(3);  // keys that aren't pressed don't stop the stick
    EXPECT_EQ(m_Input.Direction(), ScreenUp);
    Lift();
    EXPECT_EQ(m_Input.Direction(), Vector3());
}

TEST_F(ScreenControlsTest, AFingerThatSlidesOntoAButtonPressesItAndOneThatLeavesLetsGo) {
    Touch(Attack);
    Touch(Stick, 2);
    Touch(Stick + Vector2{50, 0}, 2);
    EXPECT_TRUE(Is(InputType::NormalAttack, InputState::Hold));
    EXPECT_EQ(m_Input.Direction(), ScreenRight);
    Touch(Dash);
    EXPECT_TRUE(Is(InputType::Dash, InputState::Down));
    m_Ground.World.Frame();
    EXPECT_FALSE(Is(InputType::NormalAttack, InputState::Hold));
    EXPECT_TRUE(Is(InputType::Dash, InputState::Hold));
    Engine::PerWorld<Engine::InputState>().Focus(false);  // both fingers are lost without an up event
    m_Ground.World.Frames(2);
    EXPECT_FALSE(Is(InputType::Dash, InputState::Hold));
    EXPECT_EQ(m_Input.Direction(), Vector3());
}

TEST_F(ScreenControlsTest, ControlsThatAreHiddenAreLetGo) {
    Touch(Attack);
    Touch(Stick + Vector2{50, 0}, 2);
    m_Controls->Object().SetActive(false);
    m_Ground.World.Frames(2);
    EXPECT_FALSE(Is(InputType::NormalAttack, InputState::Hold));
    EXPECT_EQ(m_Input.Direction(), Vector3());
}

TEST_F(ScreenControlsTest, AnObjectToUseShowsItsButtonsOverThoseOfTheFight) {
    const auto shown = [&](const char* path) { return m_Controls->Object().Child(path)->ActiveInHierarchy(); };
    const auto change = [](const GameEvent::InputStageChanged& event) {
        EventDispatcher<GameEvent::InputStageChanged>::Invoke(event);
    };
    change({InputStage::Interactive, true, InteractiveType::Door, {"Leave", "Another reward"}});
    EXPECT_TRUE(shown("BattleStage"));
    EXPECT_TRUE(shown("InteractiveStage/Again"));
    const Engine::Text& caption = *m_Controls->Interactive->Object().Below<Engine::Text>(true).front();
    EXPECT_EQ(caption.Content, "Leave");
    change({InputStage::Interactive, false, InteractiveType::Npc, {"Talk", ""}});  // the first object is still shown
    EXPECT_EQ(caption.Content, "Leave");
    EventDispatcher<GameEvent::RecoverInputStage>::Invoke({});
    EXPECT_FALSE(shown("InteractiveStage"));
    EXPECT_TRUE(shown("BattleStage"));
    change({InputStage::Interactive, false, InteractiveType::Npc, {"Talk", ""}});
    EXPECT_EQ(caption.Content, "Talk");
    EXPECT_FALSE(shown("InteractiveStage/Again"));
}

}  // namespace
}  // namespace Ashvane
