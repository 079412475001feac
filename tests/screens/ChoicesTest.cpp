#include "abilities/GodWishDirector.h"
#include "core/assets/AddressableUtility.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "engine/scene/Objects.h"
#include "engine/timeline/TimelinePlayer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/BlasphemyFlagstone.h"
#include "levels/objects/GameLevelEntrance.h"
#include "levels/objects/IntensifyGuava.h"
#include "levels/objects/RemouldHammer.h"
#include "levels/objects/RewardScreens.h"
#include "plugins/rules/AdLogicManager.h"
#include "plugins/simulated/SimulatedAds.h"
#include "screens/AbilityDetailItemView.h"
#include "screens/choices/AbilityIntensifyItemView.h"
#include "screens/choices/AbilityItemView.h"
#include "support/Reports.h"
#include "support/WholeGame.h"
#include "ui/ClickableGraphic.h"

namespace Ashvane {
namespace {

using ViewId = ViewFactory::ViewId;

constexpr int BoltWish = 51101, SpearWish = 52101;  // two wishes for the same slot

// Tests the choices that rewards open, in a room without monsters.
class ChoicesTest : public testing::Test {
protected:
    ChoicesTest() {
        SystemController::GameLevelSystem->LoadLevelByGm(QuietRoom);
        EXPECT_TRUE(Game.RunUntil(IsInPlay, 20));
    }
    template <class T> T& Reward(std::string_view address) {
        const auto made =
            AddressableUtility::GetGameObject(address, Hero()->Position() + Engine::Vector3{1.5f, 0, 0}, {});
        EXPECT_TRUE(Game.RunUntil([&] { return made.Status() != Engine::RequestStatus::None; }, 1));
        Game.World.Frame();
        return *made.Result()->Below<T>().front();
    }
    bool Opens(InteractiveObject& reward, ViewId view) {
        reward.InvokeInteractiveEvent();
        return Game.RunUntil([view] { return WholeGame::Panel() == view; }, 0.5f);
    }
    bool HearsTheGodOut() {
        const auto isOver = [] {
            if (WholeGame::Panel() == ViewId::PaintingDialog) Click(At("FullScreenClickable"));
            return IsInPlay();
        };
        return Game.RunUntil(isOver, 10);
    }
    static void Confirm() { Press("ChoosePanel/Buttons/Btn_Confirm"); }
    static void TapCard(int number) { Click(At("ChoosePanel/Abilitys/Item" + std::to_string(number))); }

    static constexpr int QuietRoom = 10601;
    WholeGame Game;
};

TEST_F(ChoicesTest, AGodGrantsOneOfHisWishes) {
    auto& stone = Reward<BlasphemyFlagstone>("StoneZeus");
    stone.SetGod(Tables::GodType::Zeus);
    const Engine::Vector3 before = Hero()->Position();
    ASSERT_TRUE(Opens(stone, ViewId::AbilityChoose));
    EXPECT_FALSE(HasControl());
    EXPECT_LT(Distance(before, Hero()->Position()), 3);
    std::vector<int> ranks;
    for (const char* const item : {"Item1", "Item2", "Item3"}) {
        const auto& offer = At(std::string("ChoosePanel/Abilitys/") + item).Get<AbilityItemView>()->Ability;
        ranks.push_back(GodWishDataHandler::GetWishAbilityPriority(offer.Wish, offer.Quality));
    }
    EXPECT_TRUE(std::ranges::is_sorted(ranks, std::greater())) << "the best comes first";
    EXPECT_GT(ranks.front(), ranks.back());
    const Engine::Button& take = *At("ChoosePanel/Buttons/Btn_Confirm").Get<Engine::Button>();
    EXPECT_FALSE(take.IsReady);
    Confirm();  // only tells what to do first
    Game.World.Run(0.2f);
    EXPECT_EQ(WholeGame::Panel(), ViewId::AbilityChoose);
    const Engine::SceneObject& tip = *Engine::FindRoot("StaticCanvas")->Find("CommonTips");
    EXPECT_TRUE(tip.Active());

    TapCard(2);
    EXPECT_TRUE(take.IsReady);
    TapCard(1);
    EXPECT_TRUE(At("ChoosePanel/Abilitys/Item1/Selected").Active());
    EXPECT_FALSE(At("ChoosePanel/Abilitys/Item2/Selected").Active());
    const std::string name = TextAt("ChoosePanel/Abilitys/Item1/Name");
    Confirm();
    Confirm();
    TapCard(3);
    ASSERT_EQ(Hero()->GodWish().GetOwned().size(), 1);
    EXPECT_EQ(Hero()->GodWish().GetOwned().front()->Configuration().Name, name);
    Game.World.Run(0.6f);
    EXPECT_FALSE(tip.Active()) << "it ends with the cards";
    EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() != ViewId::AbilityChoose; }, 4));
    EXPECT_EQ(WholeGame::Panel(), ViewId::PaintingDialog) << "the god speaks at once";
    EXPECT_TRUE(HearsTheGodOut());
    EXPECT_TRUE(Game.RunUntil([] { return CurrentRoom()->FollowUpLevelEntrances.front()->Collider()->Enabled(); }, 5));

    auto& next = Reward<BlasphemyFlagstone>("StoneZeus");
    next.SetGod(Tables::GodType::Zeus);
    ASSERT_TRUE(Opens(next, ViewId::AbilityChoose));
    Game.World.Run(3);
    EXPECT_EQ(WholeGame::Panel(), ViewId::AbilityChoose) << "the last choice's timer doesn't end this one";
}

TEST_F(ChoicesTest, TheProfileComesBackToTheChoice) {
    auto& stone = Reward<BlasphemyFlagstone>("StoneZeus");
    stone.SetGod(Tables::GodType::Zeus);
    ASSERT_TRUE(Opens(stone, ViewId::AbilityChoose));
    Click(At("RoleProfile/HeadPortrait"));
    ASSERT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::RoleProfile; }, 1));
    SystemController::ViewSystem->BackPrePanel();
    Game.World.Run(0.1f);
    ASSERT_EQ(WholeGame::Panel(), ViewId::AbilityChoose);
    EXPECT_FALSE(HasControl()) << "he would walk about behind the cards";
    TapCard(1);
    Confirm();
    EXPECT_TRUE(HearsTheGodOut());
}

TEST_F(ChoicesTest, AProfileOpenedInTheSameMomentDoesntKeepThePlayer) {
    const auto openProfile = [] { Click(At("BaseInfo/HeadPortrait")); };
    for (const bool profileFirst : {true, false}) {
        auto& hammer = Reward<RemouldHammer>("RewardHammer");
        if (profileFirst) openProfile();
        hammer.InvokeInteractiveEvent();
        if (!profileFirst) openProfile();
        Game.World.Run(0.5f);
        if (WholeGame::Panel() == ViewId::RoleProfile) SystemController::ViewSystem->BackPrePanel();
        ASSERT_EQ(WholeGame::Panel(), ViewId::HammerAbilityChoose);
        TapCard(1);
        Confirm();
        EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::GameMain; }, 4)) << profileFirst;
        EXPECT_TRUE(HasControl());
    }
}

TEST_F(ChoicesTest, AChoiceMadeWhileTheProfileOpensIsMadeOnce) {
    ASSERT_TRUE(Opens(Reward<RemouldHammer>("RewardHammer"), ViewId::HammerAbilityChoose));
    TapCard(1);
    Click(At("RoleProfile/HeadPortrait"));
    Confirm();
    ASSERT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::RoleProfile; }, 1));
    Game.World.Run(5);
    SystemController::ViewSystem->BackPrePanel();
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    EXPECT_TRUE(HasControl());
    EXPECT_EQ(Hero()->GodWish().GetOwned().size(), 1);
}

TEST_F(ChoicesTest, AWishGainsTheLevelsThatItsCardShows) {
    const auto& wishes = Table().GodWishByID;
    ASSERT_TRUE(Hero()->GodWish().Acquire(wishes.At(BoltWish), 2, 1));
    const Gameplay::GodWishAbility& wish = *Hero()->GodWish().TryGetOwned(BoltWish);
    const std::string_view variable = wish.Configuration().VariableName0;
    const float value = wish.GetSourceVariable(variable);
    ASSERT_TRUE(Opens(Reward<IntensifyGuava>("RewardFruit"), ViewId::AbilityIntensify));
    EXPECT_FALSE(At("ChoosePanel/Abilitys/Item2").Active());
    EXPECT_EQ(TextAt("ChoosePanel/Abilitys/Item1/Level/Now"), "Level: 2");
    const std::string damage = TextAt("ChoosePanel/Abilitys/Item1/Damage");
    TapCard(1);
    Confirm();
    EXPECT_GT(wish.Level(), 2);
    const float gain = wish.GetSourceVariable(variable) - value;
    EXPECT_GT(gain, 0);
    EXPECT_NE(damage.find("+" + GodWishDataHandler::GetShownValue(wish.Configuration(), gain)), damage.npos) << damage;
    EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::GameMain; }, 4));
}

TEST_F(ChoicesTest, ACardGlowsOnlyForTheWishThatItShows) {
    ASSERT_TRUE(Hero()->GodWish().Acquire(Table().GodWishByID.At(BoltWish), 1, 4));
    ASSERT_TRUE(Opens(Reward<IntensifyGuava>("RewardFruit"), ViewId::AbilityIntensify));
    auto& card = *At("ChoosePanel/Abilitys/Item1").Get<AbilityIntensifyItemView>();
    EXPECT_TRUE(card.EfDic.OrangeEF->Active());
    Gameplay::GodWishAbility plain(card.Ability->Configuration(), 1, 1);
    card.SetWishAbility(&plain, 1, {});  // as a new draw does it
    EXPECT_FALSE(card.EfDic.OrangeEF->Active());
}

TEST_F(ChoicesTest, TwoTapsOnAReplacedWishOpenOneComparison) {
    const auto& wishes = Table().GodWishByID;
    ASSERT_TRUE(Hero()->GodWish().Acquire(wishes.At(BoltWish), 1, 1));
    auto& stone = Reward<BlasphemyFlagstone>("StoneAthena");
    stone.SetGod(Tables::GodType::Athena);
    ASSERT_TRUE(Opens(stone, ViewId::AbilityChoose));
    auto& card = *At("ChoosePanel/Abilitys/Item1").Get<AbilityItemView>();
    card.SetWishAbility({&wishes.At(SpearWish), 1}, {});
    for (int tap = 0; tap < 2; tap++)
        card.ViewExtraInfo.ReplaceItem->Object().Get<ClickableGraphic>()->OnClicked.Raise();
    Game.World.Run(0.2f);
    const auto comparisons = [] {
        const auto cards = Engine::FindRoot("StaticCanvas")->Below<AbilityDetailItemView>();
        return cards.size() / 2;
    };
    EXPECT_EQ(comparisons(), 1);
    Engine::FindRoot("StaticCanvas")
        ->Find("AbilityReplace")
        ->Child("Image_Bg")
        ->Get<ClickableGraphic>()
        ->OnClicked.Raise();
    Game.World.Run(0.1f);
    EXPECT_EQ(comparisons(), 0);
}

// The developers' panel can change the room at any time. In the next room the hero must be free to act, and its reward
// must not count as taken.
TEST_F(ChoicesTest, AChoiceEndsWithItsRoom) {
    for (const bool hasChosen : {false, true}) {
        auto& stone = Reward<BlasphemyFlagstone>("StoneZeus");
        stone.SetGod(Tables::GodType::Zeus);
        ASSERT_TRUE(Opens(stone, ViewId::AbilityChoose));
        const Engine::Ref<Engine::TimelinePlayer> touch(Engine::FindFirst<Engine::TimelinePlayer>());
        ASSERT_TRUE(touch && touch->Playing());
        if (hasChosen) {
            TapCard(1);
            Confirm();
        }
        ASSERT_TRUE(SystemController::GameLevelSystem->LoadLevelByGm(QuietRoom));
        Game.World.Run(6);
        EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
        EXPECT_TRUE(HasControl());
        EXPECT_FALSE(touch->Playing());
        EXPECT_FALSE(CurrentRoom()->IsRewardAcquired());
    }
}

TEST_F(ChoicesTest, LeavingTheRoomBeforeTheScreenIsLoadedReturnsControl) {
    Game.World.HoldLoads("HammerAbilityChoose");
    Reward<RemouldHammer>("RewardHammer").InvokeInteractiveEvent();
    EXPECT_FALSE(HasControl());
    ASSERT_TRUE(SystemController::GameLevelSystem->LoadLevelByGm(QuietRoom));
    Game.World.Run(6);
    Game.World.ReleaseLoads("HammerAbilityChoose");
    Game.World.Run(1);
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    EXPECT_TRUE(HasControl());
}

TEST_F(ChoicesTest, AVideoBringsOtherOffers) {
    constexpr const char* Refresh = "ChoosePanel/Buttons/Btn_Refresh";
    ASSERT_TRUE(Opens(Reward<RemouldHammer>("RewardHammer"), ViewId::HammerAbilityChoose));
    EXPECT_FALSE(At(Refresh).Active()) << "before he has chosen a style";
    TapCard(1);
    Confirm();
    ASSERT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::GameMain; }, 4));

    SystemController::ArchiveSystem->GetNowUserArchive().IsArtemisStyleChoose = true;
    Plexor::SimulatedAds::PassUnwatched();
    auto& hammer = Reward<RemouldHammer>("RewardHammer");
    Game.World.Draws(std::vector(20, 0.1));
    ASSERT_TRUE(Opens(hammer, ViewId::HammerAbilityChoose));
    const auto offers = [] {
        std::vector<std::string> names;
        for (const char* const card : {"Item1", "Item2", "Item3"}) {
            names.push_back(TextAt(std::string("ChoosePanel/Abilitys/") + card + "/Name"));
        }
        return names;
    };
    const std::vector<std::string> before = offers();
    TapCard(1);
    Game.World.Draws(std::vector(20, 0.9));
    Press(Refresh);
    EXPECT_TRUE(Game.RunUntil([] { return !At("ChoosePanel/Abilitys/Item1/Selected").Active(); }, 1));
    EXPECT_NE(offers(), before);
}

// The first stone of a run offers one wish for each main slot: only their qualities can differ.
TEST_F(ChoicesTest, EachVideoAtTheFirstStoneChangesTheOffer) {
    SystemController::ArchiveSystem->GetNowUserArchive().IsArtemisStyleChoose = true;
    Plexor::SimulatedAds::PassUnwatched();
    auto& stone = Reward<BlasphemyFlagstone>("StoneZeus");
    stone.SetGod(Tables::GodType::Zeus);
    ASSERT_TRUE(Opens(stone, ViewId::AbilityChoose));
    const auto offers = [] {
        std::set<std::pair<int, int>> wishes;
        for (const AbilityItemView* const card : At("ChoosePanel/Abilitys").Below<AbilityItemView>(true)) {
            wishes.emplace(card->WishID(), card->Ability.Quality);
        }
        return wishes;
    };
    for (int film = 0; film < 30; film++) {
        ASSERT_TRUE(Game.RunUntil([] { return Halvexkit::AdLogicManager::Instance().IsRewardVideoReady(); }, 5));
        const auto before = offers();
        Press("ChoosePanel/Buttons/Btn_Refresh");
        Game.World.Run(0.1f);
        EXPECT_NE(offers(), before) << film;
    }
}

// A damaged template may lack a part that the screen fills.
TEST_F(ChoicesTest, AScreenThatCantBeFilledReturnsControlAndTheRewardCountsAsTaken) {
    class Broken : public ViewBase, public IHammerScreen {
    public:
        using ViewBase::ViewBase;
        ViewType ReturnType() const override { return ViewType::TempPanel; }
        void SetHammer(RemouldHammer&) override { throw Engine::Error("a text is missing"); }
    };
    ViewFactory::Add(ViewId::HammerAbilityChoose,
                     [](ViewId id, Engine::SceneObject& root) -> std::unique_ptr<ViewBase> {
                         return std::make_unique<Broken>(id, root);
                     });
    const Engine::Ref<RemouldHammer> hammer(&Reward<RemouldHammer>("RewardHammer"));
    Engine::ExpectReport("a text is missing");
    hammer->InvokeInteractiveEvent();
    EXPECT_FALSE(HasControl());
    EXPECT_TRUE(Game.RunUntil(HasControl, 1));
    EXPECT_TRUE(Game.RunUntil([&] { return !hammer; }, 3));
}

// Without any wish there is nothing to intensify, and the player must get control back.
TEST_F(ChoicesTest, WithoutAnythingToChooseTheRewardCountsAsTaken) {
    const Engine::Ref<IntensifyGuava> guava(&Reward<IntensifyGuava>("RewardFruit"));
    guava->InvokeInteractiveEvent();
    Game.World.Run(0.5f);
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    EXPECT_TRUE(HasControl());
    EXPECT_TRUE(Game.RunUntil([&] { return !guava; }, 3)) << "signs at the screen's edge would lead to it";
}

TEST_F(ChoicesTest, TheHammerOffersThreeDifferentWishes) {
    Game.World.Draws(std::vector(20, 0.5));
    ASSERT_TRUE(Opens(Reward<RemouldHammer>("RewardHammer"), ViewId::HammerAbilityChoose));
    std::set<std::string> names;
    for (const char* const card : {"Item1", "Item2", "Item3"}) {
        names.insert(TextAt(std::string("ChoosePanel/Abilitys/") + card + "/Name"));
    }
    EXPECT_EQ(names.size(), 3u);
    TapCard(3);
    Confirm();
    EXPECT_EQ(Hero()->GodWish().GetOwned().size(), 1);
}

}  // namespace
}  // namespace Ashvane
