#include "core/assets/AddressableUtility.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"
#include "screens/feedback/InteractionFeedback.h"
#include "support/Authored.h"
#include "support/WholeGame.h"

namespace Ashvane {
namespace {

class FeedbackTest : public testing::Test {
protected:
    InteractionTransition& Add(std::string_view json) {
        return dynamic_cast<InteractionTransition&>(m_Button.Attach(Authored<Engine::Component>(json)));
    }
    InteractionFeedback& AddFeedback(InteractionTransition& transition) {
        auto& feedback = dynamic_cast<InteractionFeedback&>(
            m_Button.Attach(Authored<Engine::Component>(R"({ "kind": "PointerFeedback" })")));
        feedback.Transitions = {nullptr, &transition};
        return feedback;
    }
    float Scale() const { return m_Button.GetTransform().LocalScale().x; }

    WholeGame Game;
    Engine::SceneObject& m_Button = Engine::CreateObject("Button");
};

TEST_F(FeedbackTest, AShortTapIsSeenWhole) {
    InteractionFeedback& feedback = AddFeedback(Add(R"({ "kind": "ScaleTransition", "Scale": 2, "Duration": 0.2 })"));
    Game.World.Run(0.5f);
    feedback.Switch(true);
    Game.World.Run(0.04f);
    feedback.Switch(false);
    float largest = 0;
    for (int frame = 0; frame < 30; frame++) {
        Game.World.Run(0.02f);
        largest = std::max(largest, Scale());
    }
    EXPECT_FLOAT_EQ(largest, 2);
    EXPECT_FLOAT_EQ(Scale(), 1);
}

TEST_F(FeedbackTest, AButtonIsReleasedAfterAnyQuickTaps) {
    InteractionFeedback& feedback = AddFeedback(Add(R"({ "kind": "ScaleTransition", "Scale": 2, "Duration": 0.1 })"));
    Game.World.Run(0.5f);
    for (const float pause : {0.02f, 0.04f, 0.06f, 0.08f, 0.12f}) {
        for (int change = 0; change < 4; change++) {
            feedback.Switch(change % 2 == 0);
            Game.World.Run(pause);
        }
        Game.World.Run(0.5f);
        EXPECT_FLOAT_EQ(Scale(), 1) << pause;
    }
}

TEST_F(FeedbackTest, AButtonThatWasHiddenWhilePressedComesBackReleased) {
    InteractionFeedback& feedback = AddFeedback(Add(R"({ "kind": "ScaleTransition", "Scale": 2, "Duration": 0.1 })"));
    for (const float pressed : {0.05f, 0.5f}) {  // seconds: hidden while it still grows, and afterwards
        Game.World.Run(0.5f);
        feedback.Switch(true);
        Game.World.Run(pressed);
        EXPECT_GT(Scale(), 1);
        m_Button.SetActive(false);
        Game.World.Run(0.5f);
        m_Button.SetActive(true);
        Game.World.Run(0.5f);
        EXPECT_FALSE(feedback.IsOn());
        EXPECT_FLOAT_EQ(Scale(), 1);
    }
}

TEST_F(FeedbackTest, AToggleDrivesAllOfItsTransitions) {
    Game.Add("Lamp", "template", R"({ "name": "Lamp", "rect": {}, "components": [
        { "kind": "Toggle" },
        { "kind": "ToggleFeedback", "TargetToggle": ".", "Transitions": ["Glow", "Glass", "Oil", "Sign"] } ],
      "children": [
        { "name": "Glow", "rect": {}, "components": [ { "kind": "Image" },
            { "kind": "AlphaTransition", "TargetGraphic": "Glow", "AlphaOff": 0.2 } ] },
        { "name": "Glass", "rect": {}, "components": [ { "kind": "Image" },
            { "kind": "ColorTransition", "TargetGraphic": "Glass" } ] },
        { "name": "Oil", "rect": {}, "components": [ { "kind": "Image" },
            { "kind": "ImageFillAmountTransition", "TargetImage": "Oil" } ] },
        { "name": "Sign", "rect": {}, "components": [ { "kind": "Image" },
            { "kind": "ImageSpriteTransition", "TargetImage": "Sign", "SpriteOn": "GoldIcon", "SpriteOff": "HealthIcon" } ] }
      ] })");
    const auto made = AddressableUtility::GetGameObject("Lamp");
    ASSERT_TRUE(Game.RunUntil([&] { return made.Result() != nullptr; }, 1));
    const auto part = [&](std::string_view name) -> Engine::Image& {
        return *made.Result()->Child(name)->Get<Engine::Image>();
    };
    for (const bool isOn : {true, false}) {
        made.Result()->Get<Engine::Toggle>()->SetOn(isOn);
        Game.World.Run(0.2f);  // each transition takes 0.1 s
        EXPECT_FLOAT_EQ(part("Glow").Alpha(), isOn ? 1 : 0.2f);
        EXPECT_FLOAT_EQ(part("Glass").Tint.r, isOn ? 1 : 0.5f);
        EXPECT_FLOAT_EQ(part("Oil").Fill, isOn ? 1 : 0);
        EXPECT_EQ(part("Sign").Picture->Address, isOn ? "GoldIcon" : "HealthIcon");
    }
}

}  // namespace
}  // namespace Ashvane
