/*
 * Drives the view system of a whole running game and checks in which order screens are shown,
 * hidden and ended. The fixture registers a recording class for five screens, one for each view
 * type it tests. Those classes append to one shared log, while the views that requests deliver are
 * collected in Answers in order of arrival. A test requests screens, lets frames pass so that they
 * can load, and compares the log, the answers and the current panel. Taking the log also empties
 * it, so each comparison covers just the calls since the one before.
 */
#include "ui/ViewSystem.h"

#include "engine/ui/Button.h"
#include "support/WholeGame.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;
using ViewId = ViewFactory::ViewId;

// One log for all instances of Noted, whatever their type. It outlives a single test, which is why
// the fixture clears it before each one.
std::vector<std::string>& Log() {
    static std::vector<std::string> log;
    return log;
}

// Replaces a screen's class and records its calls.
template <ViewType Type> class Noted : public ViewBase {
public:
    using ViewBase::ViewBase;
    ViewType ReturnType() const override { return Type; }
    static void Take(ViewFactory::ViewId viewId) {
        ViewFactory::Add(viewId, [](ViewFactory::ViewId id, Engine::SceneObject& root) -> std::unique_ptr<ViewBase> {
            return std::make_unique<Noted>(id, root);
        });
    }

protected:
    void OnShow() override { Note("+"); }
    void OnHide() override { Note("-"); }
    void Destroy() override { Note("end of "); }
    // ViewId is the view's own member here and hides the alias above. Its address is the name that
    // the expected logs contain, such as "RoleProfile".
    void Note(std::string what) const { Log().push_back(what + ViewFactory::Address(ViewId)); }
};

class ViewSystemTest : public testing::Test, public Engine::Tracked {
public:
    // Also stores null, which is the answer for a screen that doesn't exist.
    void Keep(ViewBase* view) { Answers.push_back(view); }

protected:
    ViewSystemTest() {
        Noted<ViewType::PersistentPanel>::Take(ViewId::RoleProfile);
        Noted<ViewType::TempPanel>::Take(ViewId::AbilityChoose);
        Noted<ViewType::TempTop>::Take(ViewId::AbilityReplace);
        Noted<ViewType::PersistentTop>::Take(ViewId::AbilityDetail);
        Noted<ViewType::Tip>::Take(ViewId::PropDetail);
        Log().clear();
    }
    void Show(ViewId viewId) {
        Views->Show(viewId, Engine::Bind<&ViewSystemTest::Keep>(*this));
        // Screens load over several frames, so without these the answer and the "+" could still be
        // outstanding when the test looks.
        Game.World.Frames(3);
    }
    static std::vector<std::string> TakeLog() { return std::exchange(Log(), {}); }

    WholeGame Game;
    // Must stay below Game: members are initialized in order, and the view system is looked up
    // once the game has been constructed.
    ViewSystem* const Views = &*SystemController::ViewSystem;
    std::vector<Engine::Ref<ViewBase>> Answers;
};

TEST_F(ViewSystemTest, APanelTakesThePlaceOfAnotherAndOfAllTops) {
    Show(ViewId::RoleProfile);
    Show(ViewId::AbilityReplace);
    Show(ViewId::AbilityDetail);
    Show(ViewId::PropDetail);
    EXPECT_THAT(TakeLog(), ElementsAre("+RoleProfile", "+AbilityReplace", "+AbilityDetail", "+PropDetail"));
    Show(ViewId::AbilityChoose);
    EXPECT_THAT(TakeLog(), ElementsAre("-RoleProfile", "-AbilityReplace", "end of AbilityReplace", "-AbilityDetail",
                                       "+AbilityChoose"));
    // Stops the test here if an answer is lacking, since the indices below follow the order of the
    // five requests.
    ASSERT_EQ(Answers.size(), 5u);
    EXPECT_FALSE(Answers[1]) << "a temporary screen ends when it is hidden";
    EXPECT_FALSE(Answers[2]->Root.Active());
    EXPECT_TRUE(Answers[3]->Root.Active()) << "a tip stays";

    Views->BackPrePanel();
    // No frames are needed: RoleProfile is persistent, so it was only hidden and can return at
    // once.
    EXPECT_THAT(TakeLog(), ElementsAre("-AbilityChoose", "end of AbilityChoose", "+RoleProfile"));
    Views->BackPrePanel();  // back to the title, which is temporary and is created again
    Game.World.Frames(3);
    EXPECT_EQ(WholeGame::Panel(), ViewId::Login);
}

TEST_F(ViewSystemTest, TheWayBackNeverLeadsToAClosedPanel) {
    Show(ViewId::RoleProfile);
    Show(ViewId::AbilityChoose);
    // RoleProfile is already hidden behind AbilityChoose. Hiding it explicitly takes it off the
    // way back, so the next step leads past it to the title.
    Views->Hide(*Answers[0]);
    Views->BackPrePanel();
    Game.World.Frames(3);
    EXPECT_EQ(WholeGame::Panel(), ViewId::Login);
}

TEST_F(ViewSystemTest, ALaterRequestDropsAPanelThatStillLoads) {
    // Without frames in between, this panel is still loading when the next request comes. It
    // therefore ends without ever logging "+".
    Views->Show(ViewId::AbilityChoose, Engine::Bind<&ViewSystemTest::Keep>(*this));
    Show(ViewId::PropDetail);
    EXPECT_THAT(TakeLog(), ElementsAre("-AbilityChoose", "end of AbilityChoose", "+PropDetail"));
    EXPECT_EQ(Answers.size(), 1u);
    EXPECT_EQ(WholeGame::Panel(), ViewId::Login);
}

TEST_F(ViewSystemTest, AKeptScreenIsBuiltOnceAndReadyToBeFilled) {
    for (int i = 0; i < 2; i++) {
        // Both requests are made before a frame passes, so the second one meets a screen that is
        // still loading and must share it.
        Views->Get<ViewBase>(ViewId::RoleProfile, Engine::Bind<&ViewSystemTest::Keep>(*this));
    }
    Game.World.Frames(3);
    ASSERT_EQ(Answers.size(), 2u);
    EXPECT_EQ(Answers[0], Answers[1]);
    EXPECT_FALSE(Answers[0]->Root.Active());
    Views->Show(*Answers[0], true);
    EXPECT_EQ(Answers[0]->LastView, ViewId::Login);
    Views->Hide(ViewId::RoleProfile);
    EXPECT_THAT(TakeLog(), ElementsAre("+RoleProfile", "-RoleProfile"));
    // Hiding a panel directly doesn't go back to the one before: the hidden panel remains the
    // current one.
    EXPECT_EQ(Views->NowPanel(), Answers[0].Get());
}

TEST_F(ViewSystemTest, AMissingScreenIsReportedOnceAndChangesNothing) {
    Show(ViewId::UnlockRole);
    // Answered without another frame, as the check follows immediately.
    Views->Get<ViewBase>(ViewId::UnlockRole, Engine::Bind<&ViewSystemTest::Keep>(*this));
    EXPECT_THAT(Answers, ElementsAre(nullptr, nullptr));
    EXPECT_EQ(WholeGame::Panel(), ViewId::Login);
    EXPECT_TRUE(Game.Told("There is no screen \"UnlockRole\""));
}

TEST_F(ViewSystemTest, AScreenGoesOnWithoutANodeThatItsTemplateLacks) {
    struct Broken : Noted<ViewType::PersistentPanel> {
        Broken(ViewFactory::ViewId id, Engine::SceneObject& root) : Noted(id, root) {
            Find<Engine::Button>("Nowhere/Button").Interactable = false;
        }
    };
    // Takes the place of the class that the fixture registered. Take can't be used for this,
    // because it would build a plain Noted and skip the constructor of Broken.
    ViewFactory::Add(ViewId::RoleProfile, [](ViewId id, Engine::SceneObject& root) -> std::unique_ptr<ViewBase> {
        return std::make_unique<Broken>(id, root);
    });
    Show(ViewId::RoleProfile);
    EXPECT_EQ(WholeGame::Panel(), ViewId::RoleProfile);
    EXPECT_TRUE(Game.Told("screens/RoleProfile.json: /Nowhere/Button: the screen needs this object"));
}

TEST_F(ViewSystemTest, TheBattleScreenPushesNoQuestionAway) {
    Game.AddHero({});
    Show(ViewId::Relive);
    EXPECT_FALSE(HasControl());
    // The battle screen is requested while Relive is open. It becomes the panel behind it, which
    // BackPrePanel then reveals, and control returns only at that point.
    Show(ViewId::GameMain);
    EXPECT_EQ(WholeGame::Panel(), ViewId::Relive);
    Views->BackPrePanel();
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    EXPECT_TRUE(HasControl());
}

}  // namespace
}  // namespace Ashvane
