/*
 * Plays masks and message tips in a whole game and follows them by game time. Show starts a mask
 * whose end adds a number to Ends, so the list tells which masks have ended and in what order.
 * Whether a view covers the screen is read from its root object, which stays the same while masks
 * or messages follow each other.
 */
#include "ui/BlackMaskTip.h"

#include "engine/base/PerWorld.h"
#include "engine/loop/Routines.h"
#include "engine/ui/Text.h"
#include "support/WholeGame.h"

namespace Ashvane {
namespace {

using testing::ElementsAre, testing::IsEmpty;
using ViewId = ViewFactory::ViewId;

class MaskTest : public testing::Test, public Engine::Tracked {
protected:
    void Show(std::string_view mask, bool autoHide, int number) {
        BlackMaskTip::ShowBlackMask(mask, autoHide,
                                    Engine::BindClosure(*this, [this, number] { Ends.push_back(number); }));
    }
    // The view comes through a callback that fills a local variable, so this relies on Get calling
    // it before it returns.
    static Engine::SceneObject& Root(ViewId view) {
        Engine::SceneObject* root = nullptr;
        SystemController::ViewSystem->Get<ViewBase>(
            view, Engine::BindClosure(Engine::IdentityMark(), [&](ViewBase* shown) { root = &shown->Root; }));
        return *root;
    }

    WholeGame Game;
    std::vector<int> Ends;
};

TEST_F(MaskTest, EachMaskReportsItsOwnEndAndTheLastOneHides) {
    const Engine::SceneObject& mask = Root(ViewId::BlackMask);
    Show(BlackMaskType::FadeIn, false, 1);  // 0.8 s
    Game.World.Run(0.9f);
    EXPECT_THAT(Ends, ElementsAre(1));
    Game.World.Run(3);
    EXPECT_TRUE(mask.Active()) << "it covers until another one uncovers";
    EXPECT_EQ(WholeGame::Panel(), ViewId::Login);

    // Mask 2 would end at 0.4 s and mask 3, begun at 0.2 s, at 1.0 s. The check at 0.6 s finds
    // that 2 has ended without hiding the newer mask, and the one at 1.2 s that 3 has hidden it.
    Show(BlackMaskType::PlayerHurtMask, true, 2);  // 0.4 s
    Game.World.Run(0.2f);
    Show(BlackMaskType::FadeOut, true, 3);  // 0.8 s
    Game.World.Run(0.4f);
    EXPECT_THAT(Ends, ElementsAre(1, 2));
    EXPECT_TRUE(mask.Active());
    Game.World.Run(0.6f);
    EXPECT_THAT(Ends, ElementsAre(1, 2, 3));
    EXPECT_FALSE(mask.Active());
}

TEST_F(MaskTest, AMaskCoversMessagesThatComeLater) {
    Show(BlackMaskType::FadeIn, false, 1);
    SystemController::ViewSystem->ShowMessageTip("Unseen");
    Game.World.Run(1);
    // Siblings with a higher index are drawn later and so lie on top.
    EXPECT_GT(Root(ViewId::BlackMask).GetTransform().SiblingIndex(),
              Root(ViewId::CommonTips).GetTransform().SiblingIndex());
}

TEST_F(MaskTest, AMessageClosesByItself) {
    SystemController::ViewSystem->ShowMessageTip("One");
    Game.World.Run(1);
    const Engine::SceneObject& tip = Root(ViewId::CommonTips);
    const Engine::Text& text = *tip.Child("View/Text_Content")->Get<Engine::Text>();
    EXPECT_EQ(text.Content, "One");
    // The second message changes the text but doesn't prolong the tip: 1.8 s after the first one
    // it is still there, and after 2.2 s it is gone.
    SystemController::ViewSystem->ShowMessageTip("Two");
    Game.World.Run(0.8f);
    EXPECT_EQ(text.Content, "Two");
    EXPECT_TRUE(tip.Active());
    Game.World.Run(0.4f);  // the tip has been shown for 2 s by now
    EXPECT_FALSE(tip.Active());
    // Once the tip has closed, a new message gets the full time again.
    SystemController::ViewSystem->ShowMessageTip("Three");
    Game.World.Run(1.8f);
    EXPECT_TRUE(tip.Active());
}

TEST_F(MaskTest, NothingWaitsForAMessageThatWasHidden) {
    const auto tellBriefly = [this] {
        SystemController::ViewSystem->ShowMessageTip("Brief");
        Game.World.Run(0.5f);
        SystemController::ViewSystem->HideMessageTip();
        Game.World.Run(0.1f);
        return Engine::PerWorld<Engine::Routines>().Count();
    };
    // The first round gives the number of routines that run anyway. If a hidden message left one
    // waiting, the second round would count one more.
    const int running = tellBriefly();
    EXPECT_EQ(tellBriefly(), running);
}

}  // namespace
}  // namespace Ashvane
