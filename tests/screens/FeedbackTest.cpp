#include "engine/scene/Objects.h"
#include "screens/feedback/InteractionFeedback.h"
#include "support/Authored.h"
#include "ui/WholeGame.h"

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

}  // namespace
}  // namespace Ashvane
