#include "data/DataTableSystem.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "levels/DramaPlayer.h"
#include "levels/GameEvents.h"
#include "levels/GameLevelSystem.h"
#include "levels/run/GameDataHandleSystem.h"
#include "support/WholeGame.h"
#include "ui/ClickableGraphic.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;
using ViewId = ViewFactory::ViewId;

class DialogTest : public testing::Test {
protected:
    static constexpr int Warden = 409;                       // id of the monster whose dialogue with Felix is tested
    static constexpr int First = 30310, Last = 30312;        // sentences 30310 to 30312: the Warden, Felix, the Warden
    static constexpr int MeetingTheWarden = 303, Felix = 2;  // ids of a drama and of a role

    DialogTest() {
        SystemController::LocalPlayerSystem->SetNowRole(Felix, {}, false);
        Game.AddHero({});
        SystemController::ViewSystem->Show(ViewId::GameMain);
        Game.World.Run(0.1f);
    }
    bool MeetWarden(bool stepsBack = true) {
        const bool speaks =
            DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType::MonsterID, CountEnd(), Warden, -1, stepsBack);
        return speaks && Game.RunUntil([] { return WholeGame::Panel() == ViewId::PaintingDialog; }, 1);
    }
    Engine::Listener<> CountEnd() {
        return Engine::BindClosure(Game, [this] { Ends++; });
    }

    static Tables::DramaSentence& Sentence(int id) {
        return const_cast<Tables::DramaSentence&>(Table().DramaSentenceByID.At(id));
    }
    static const std::string& Words() { return At("Content/Dialog/Text_DialogContent").Get<Engine::Text>()->Content; }
    static const std::string& Speaker() { return At("Content/Dialog/RoleInfo/Text_Name").Get<Engine::Text>()->Content; }
    static bool HasArrow() { return At("Content/Image_NextArrow").Active(); }
    static void Tap() { At("FullScreenClickable").Get<ClickableGraphic>()->OnClicked.Raise(); }

    WholeGame Game;
    int Ends = 0;  // counts the ends of dramas
};

TEST_F(DialogTest, TapsHurryTheLettersShowThemAllAndGoOn) {
    ASSERT_TRUE(MeetWarden());
    EXPECT_FALSE(HasControl());
    EXPECT_EQ(Speaker(), "The Warden");
    EXPECT_FALSE(HasArrow());
    Game.RunUntil([] { return !Words().empty(); }, 1);
    Game.World.Run(0.5f);
    EXPECT_NEAR(double(Words().size()), 13, 1);  // 24 letters per second
    Tap();
    Game.World.Run(0.2f);
    EXPECT_NEAR(double(Words().size()), 25, 2);  // 60 letters per second
    EXPECT_FALSE(HasArrow());
    Tap();
    EXPECT_EQ(Words(), Sentence(First).Text);
    EXPECT_TRUE(HasArrow());

    Tap();
    EXPECT_EQ(Speaker(), "Felix");
    Game.World.Run(0.25f);
    EXPECT_NEAR(double(Words().size()), 7, 1) << "at the usual pace again";
    const std::string_view answer = Sentence(First + 1).Text;
    ASSERT_TRUE(Game.RunUntil([&] { return Words() == answer; }, 2));
    Tap();  // tapped when the last letter has just appeared
    Game.World.Run(0.2f);
    EXPECT_TRUE(Sentence(Last).Text.starts_with(Words())) << Words();

    ASSERT_TRUE(Game.RunUntil([] { return Words() == Sentence(Last).Text; }, 2));
    Game.World.Run(0.1f);
    EXPECT_FALSE(HasArrow());
    EXPECT_EQ(Ends, 0);
    Tap();
    EXPECT_EQ(Ends, 1);
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    EXPECT_TRUE(HasControl());
    const auto& played = SystemController::GameDataHandleSystem->GamePlay;
    EXPECT_THAT(played.GetDramaArchiveById(MeetingTheWarden, Felix)->TriggeredSentences, ElementsAre(First));
}

TEST_F(DialogTest, ADialogueReturnsToThePanelBeforeItAlsoAfterAnotherOne) {
    for (const bool stepsBack : {false, true}) {
        ASSERT_TRUE(MeetWarden(stepsBack));
        while (Ends == (stepsBack ? 1 : 0)) Tap();
        EXPECT_TRUE(HasControl());
        EXPECT_EQ(WholeGame::Panel(), stepsBack ? std::optional(ViewId::GameMain) : std::nullopt);
    }
}

TEST_F(DialogTest, ADialogueNeverReturnsToOneThatItHasReplaced) {
    ASSERT_TRUE(MeetWarden());
    SystemController::ViewSystem->Show(ViewId::RoleProfile);
    ASSERT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::RoleProfile; }, 1));
    ASSERT_TRUE(MeetWarden());  // the same dialogue starts again
    while (Ends < 2) Tap();
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    EXPECT_TRUE(HasControl());
}

TEST_F(DialogTest, TipsGoOnByThemselvesAndLeaveThePlayerInControl) {
    struct Case {
        Tables::DramaActType Screen;
        std::string_view Text;
        float ViewTimeLength, Stays;  // seconds
    };
    const std::string longText(240, 'o');
    for (const Case& tip :
         {Case{Tables::DramaActType::Monologue, "Hm.", 0, 1.75f}, Case{Tables::DramaActType::Monologue, "Hm.", 3, 3},
          Case{Tables::DramaActType::Monologue, "Hm.", -1, 0},
          Case{Tables::DramaActType::TranslucencePaintingAside, "Hm.", 0, 5.25f},
          Case{Tables::DramaActType::TranslucencePaintingAside, longText, 0, 10}}) {
        Sentence(Last).Text = tip.Text;
        Sentence(Last).ViewTimeLength = tip.ViewTimeLength;
        const int before = Ends;
        DramaPlayer::StartPlayDramaFromTimeLine(tip.Screen, Last, CountEnd());
        Game.World.Run(tip.Stays);
        EXPECT_EQ(Ends, before) << tip.Stays;
        EXPECT_TRUE(HasControl());
        Game.World.Run(0.2f);  // loading the screen has taken some of the time
        EXPECT_EQ(Ends, before + 1) << tip.Stays;
    }
}

TEST_F(DialogTest, EveryRemarkFitsIntoItsBox) {
    using enum Tables::DramaActType;
    for (const auto& [type, screen] :
         {std::pair(Monologue, "Monologue"), std::pair(TranslucencePaintingAside, "TranslucencePaintingAside")}) {
        DramaPlayer::StartPlayDramaFromTimeLine(type, Last, {});
        Game.World.Run(0.1f);
        auto& words =
            *Engine::FindRoot("StaticCanvas")->Child(screen)->Child("Content/Text_Content")->Get<Engine::Text>();
        for (const Tables::Drama& drama : Table().Drama) {
            if (drama.ActType != type) continue;
            for (int id : drama.SentenceList) {
                for (; id != -1; id = Sentence(id).NextID) {
                    words.Content = Sentence(id).Text;
                    words.ToCome.clear();
                    EXPECT_LE(words.Preferred().y, words.Area().Height) << words.Content;
                }
            }
        }
    }
}

TEST_F(DialogTest, ARemarkWaitsWhileAPanelCoversIt) {
    Sentence(Last).Text = "Hm.";
    Sentence(Last).ViewTimeLength = 1;
    SystemController::ViewSystem->Show(ViewId::RoleProfile);
    ASSERT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::RoleProfile; }, 1));
    DramaPlayer::StartPlayDramaFromTimeLine(Tables::DramaActType::Monologue, Last, CountEnd());
    Game.World.Run(3);
    EXPECT_EQ(Ends, 0);
    SystemController::ViewSystem->BackPrePanel();
    Game.World.Run(0.8f);
    EXPECT_EQ(Ends, 0) << "the whole sentence is shown again";
    Game.World.Run(0.4f);
    EXPECT_EQ(Ends, 1);
}

TEST_F(DialogTest, AnAsideEndsWhenAFightBegins) {
    DramaPlayer::StartPlayDramaFromTimeLine(Tables::DramaActType::TranslucencePaintingAside, Last, CountEnd());
    Game.World.Run(1);
    EXPECT_EQ(Ends, 0);
    EventDispatcher<GameEvent::EncounterBattleBegin>::Invoke({});
    EXPECT_EQ(Ends, 1);
}

TEST_F(DialogTest, ARemarkEndsWhenTheHeroLeavesTheRoom) {
    const auto& played = SystemController::GameDataHandleSystem->GamePlay;
    const auto enter = [this](int room) {
        SystemController::GameLevelSystem->LoadLevelByGm(room);
        return Game.RunUntil([=] { return SystemController::GameLevelSystem->CurGameLevelID == room && HasControl(); },
                             20);
    };
    constexpr int PaintedWall = 11201, Landing = 10201, AtTheWall = 102;
    ASSERT_TRUE(enter(PaintedWall));
    const Engine::SceneObject* const bubble = Engine::FindRoot("StaticCanvas")->Child("TranslucencePaintingAside");
    ASSERT_TRUE(bubble != nullptr && bubble->Active());
    EXPECT_EQ(played.GetDramaArchiveById(AtTheWall, Felix), nullptr);
    ASSERT_TRUE(enter(Landing));
    EXPECT_FALSE(bubble->Active());
    EXPECT_NE(played.GetDramaArchiveById(AtTheWall, Felix), nullptr) << "the player has seen it";
}

TEST_F(DialogTest, MissingSpeakersPicturesAndVoicesAreReportedAndTheDialogueGoesOn) {
    Sentence(First).ActorID = 99;
    Sentence(First).Tachie = "NoPicture";
    Sentence(First).Voice = "NoVoice";
    Sentence(First).NextID = 5;
    ASSERT_TRUE(MeetWarden());
    Game.World.Run(0.1f);
    EXPECT_FALSE(At("Content/Image_RolePainting").Get<Engine::Image>()->ActiveAndEnabled()) << "of somebody else";
    for (int i = 0; i < 3; i++) Tap();
    EXPECT_EQ(Ends, 1);
    EXPECT_TRUE(HasControl());
    for (const char* const missing : {"speaker 99", "picture \"NoPicture\"", "voice \"NoVoice\"", "sentence 5"}) {
        EXPECT_TRUE(Game.Told(std::string("DramaSentence 30310: there is no ") + missing)) << missing;
    }
}

TEST_F(DialogTest, ANewDramaEndsTheCurrentOne) {
    DramaPlayer::StartPlayDramaFromTimeLine(Tables::DramaActType::Monologue, Last, CountEnd());
    Game.World.Run(0.5f);
    ASSERT_TRUE(MeetWarden());
    EXPECT_EQ(Ends, 1);
    Game.World.Run(5);
    EXPECT_EQ(WholeGame::Panel(), ViewId::PaintingDialog);
    EXPECT_FALSE(HasControl());
}

}  // namespace
}  // namespace Ashvane
