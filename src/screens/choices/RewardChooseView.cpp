/*
 * Runs the choice of one card from opening to closing. `OpenFor` has the derived screen fill the
 * cards and waits until each has reported back; only then is the screen shown and the touching
 * cut-scene begun. Clicks set `m_ChosenAbility`, a refresh swaps the offers after a video, and
 * `SelectAbility` hands the choice to `Take` and lets the cut-scene run out, which leads to
 * `OnActingEnd`. `m_IsClickable` is set in `OnActingBegin` and cleared once the choice is
 * confirmed; `HidePanel` and `OnAbilityRefreshResult` check it, since they can come late.
 */
#include "screens/choices/RewardChooseView.h"

#include <algorithm>

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MiscConfiguration.h"
#include "core/assets/AddressableUtility.h"
#include "core/time/Timer.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "data/LocalizationSystem.h"
#include "effects/VFXSystem.h"
#include "engine/animation/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "levels/GameLevelRoom.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/RewardObject.h"
#include "screens/AbilityTipsView.h"
#include "screens/HeadPortraitView.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

RewardChooseView::RewardChooseView(ViewFactory::ViewId viewId, Engine::SceneObject& root,
                                   RewardedVideoPositionEnum refreshPosition, PurchaseEventType refreshEvent)
    : TouchActingViewBase(viewId, root),
      m_RefreshPosition(refreshPosition),
      m_RefreshEvent(refreshEvent),
      m_Shade(FindObject("Shade")),
      m_ChoosePanel(FindObject("ChoosePanel")),
      m_AbilityItems(FindObject("ChoosePanel/Abilitys")),
      m_BtnRefresh(FindObject("ChoosePanel/Buttons/Btn_Refresh")),
      m_BtnConfirm(Find<Engine::Button>("ChoosePanel/Buttons/Btn_Confirm")),
      m_AbilityTips(Find<AbilityTipsView>("RoleProfile/AbilityTips")) {
    for (WishCard* const card : Cards()) card->OnClicked = Engine::Bind<&RewardChooseView::OnCardClicked>(*this);
    m_BtnConfirm.Clicked.Add(Engine::Bind<&RewardChooseView::SelectAbility>(*this));
    Find<Engine::Button>("ChoosePanel/Buttons/Btn_Refresh")
        .Clicked.Add(Engine::Bind<&RewardChooseView::RefreshAbility>(*this));
}

std::vector<WishCard*> RewardChooseView::Cards() const { return m_AbilityItems.Below<WishCard>(true); }

void RewardChooseView::OpenFor(RewardObject& reward, bool isRefreshable) {
    SetTouchObject(reward);
    SetChosenAbility(nullptr);
    m_IsRefreshable = isRefreshable;
    // The counters are set before `SetAbilityItems`, because a card without a wish reports back at
    // once, within that call. With three cards and two wishes, one report comes that way and two
    // come from the icons. `Arrange` follows, as it looks at the wishes that the cards hold by
    // then.
    m_LoadedAbilityNum = 0;
    m_AbilityNum = int(Cards().size());
    m_Shown = Drawn();
    SetAbilityItems(Engine::Bind<&RewardChooseView::OnAbilityDataLoaded>(*this));
    Arrange();
}

void RewardChooseView::OnAbilityDataLoaded() {
    // Only the last report goes on: with three cards the first two raise the count to 1 and 2 and
    // return here.
    if (++m_LoadedAbilityNum != m_AbilityNum || TouchObject() == nullptr) return;
    const auto isEmpty = [](const WishCard* card) { return card->Wish() == nullptr; };
    if (std::ranges::all_of(Cards(), isEmpty)) return TouchObject()->GiveUp();
    SystemController::ViewSystem->Show(*this, true);
}

void RewardChooseView::OnShow() {
    // Asked before the base's `OnShow`, which starts the acting and calls `OnActingBegin`. A
    // return from another panel during the acting skips this block and keeps the state of the
    // choice. Otherwise the panel is shown again, as `HidePanel` may have hidden it after an
    // earlier choice.
    if (!IsActing()) {
        SetClickable(false);
        SetPanelShown(true);
    }
    m_BtnRefresh.SetActive(SystemController::ArchiveSystem->GetNowUserArchive().IsArtemisStyleChoose);
    TouchActingViewBase::OnShow();
}

void RewardChooseView::OnActingBegin() {
    SetClickable(true);
    float seconds = 0.1f;
    for (WishCard* const card : Cards()) {
        Engine::TweenScale(card->GetTransform(), {0.8f, 0.8f, 1}, {1, 1, 1}, seconds);
        seconds += 0.06f;  // each card takes a little longer than the one before
    }
}

// Centres the visible cards side by side.
void RewardChooseView::Arrange() {
    std::vector<WishCard*> seen = Cards();
    std::erase_if(seen, [](const WishCard* card) { return card->Wish() == nullptr; });
    // The first card's place, half of the row to the left of the centre: three cards stand at
    // -450, 0 and 450, two at -225 and 225.
    float place = -CardDistance * float(seen.size() - 1) / 2;
    for (WishCard* const card : seen) {
        Engine::RectTransform::Of(&card->GetTransform())->AnchoredPosition.x = place;
        place += CardDistance;
    }
}

void RewardChooseView::SetClickable(bool isClickable) { m_IsClickable = HeadPortrait.IsClickable = isClickable; }

void RewardChooseView::OnCardClicked(WishCard& card) {
    if (!m_IsClickable || m_ChosenAbility == &card) return;
    SetChosenAbility(&card);
    OnSelected(card);
}

void RewardChooseView::SetChosenAbility(WishCard* card) {
    // The old card loses its mark first, so no more than one is marked. Without a card the button
    // isn't ready, but `SelectAbility` also checks the choice itself.
    if (m_ChosenAbility) m_ChosenAbility->Unselect();
    m_ChosenAbility = card;
    m_BtnConfirm.IsReady = card != nullptr;
    if (card != nullptr) card->Select();
}

void RewardChooseView::RefreshAbility() {
    if (!m_IsClickable) return;
    // Drawn before the video, so that the player doesn't watch one for nothing.
    if (!m_IsRefreshable || !DrawOthers()) {
        return SystemController::ViewSystem->ShowMessageTip(Localized(Tables::TextId::NothingToRefresh));
    }
    SystemController::BISystem->SendGameEvent(GameEventType::FirstRerollAbility);
    // Until the video succeeds, the derived screen holds the new draw, while the cards and
    // `m_Shown` keep the old offers.
    SystemController::HalvexSDKSystem->PlayerRewardVideo(
        m_RefreshPosition, Engine::Bind<&RewardChooseView::OnAbilityRefreshResult>(*this));
}

// Draws until the offers differ from those on the cards, since a random draw can repeat them.
bool RewardChooseView::DrawOthers() {
    constexpr int MostDraws = 50;
    // Sets are compared, so the same wishes in another order count as a repeat, while the same
    // wish in another quality counts as new. The limit ends the search when the pool allows no
    // other draw; the last draw then equals `m_Shown`.
    for (int draw = 0; draw < MostDraws; draw++) {
        Draw();
        if (Drawn() != m_Shown) return true;
    }
    return false;
}

void RewardChooseView::OnAbilityRefreshResult(bool success) {
    if (!success || !m_IsClickable) return;
    const std::vector<WishCard*> cards = Cards();
    std::array<unsigned, 6> ids{};  // for each card the id before and after
    const auto note = [&](std::size_t first) {
        // Card i fills the slots 2i and 2i + 1, so the second card has slots 2 and 3. Six slots
        // suffice for three cards; further cards are left out, and unused slots stay 0.
        for (std::size_t i = 0; i < cards.size() && 2 * i + first < ids.size(); i++) {
            ids[2 * i + first] = unsigned(cards[i]->WishID());
        }
    };
    // The old ids must be read before `SetAbilityItems` overwrites the cards.
    note(0);
    SetChosenAbility(nullptr);
    m_Shown = Drawn();
    SetAbilityItems({});
    Arrange();
    note(1);
    SystemController::BISystem->SendPurchaseEvent(m_RefreshEvent, ids[0], ids[1], ids[2], ids[3], ids[4], ids[5]);
}

void RewardChooseView::SelectAbility() {
    if (!m_IsClickable) return;
    if (!m_ChosenAbility) return SystemController::ViewSystem->ShowMessageTip(Localized(Tables::TextId::ChooseFirst));
    WishCard& chosen = *m_ChosenAbility;
    Take(chosen);
    chosen.PlaySelectEf();
    m_AbilityTips.FloatGodWish(chosen.GetTransform().Position(), chosen.Icon().Picture.Get());
    SetChosenAbility(nullptr);
    if (TouchObject() != nullptr) {
        TouchObject()->OnInteractiveEnd();
        TouchObject()->Dissolve();
    }
    Timer::DelayAction(Table().GetKeyValue_Global().AbilityAcquireVFXDelay,
                       Engine::Bind<&RewardChooseView::PlayCollected>(*this));
    // Locks the screen before `SkipFirstStageActing`, which ends the acting at once if there is no
    // cut-scene. From here on a second confirmation does nothing, and `WayBack` leads to the
    // earlier panel.
    SetClickable(false);
    Timer::DelayAction(CardStay, Engine::Bind<&RewardChooseView::HidePanel>(*this));
    SkipFirstStageActing();
    MiscConfiguration::PlayGodWishGotSound();
}

// Hides the cards and the tip above them, so that the hero's animation is visible.
void RewardChooseView::HidePanel() {
    // The screen may have been opened for another reward while the timer ran; cards that can be
    // clicked must stay visible.
    if (m_IsClickable) return;
    SetPanelShown(false);
    SystemController::ViewSystem->HideMessageTip();
}

void RewardChooseView::SetPanelShown(bool isShown) {
    m_ChoosePanel.SetActive(isShown);
    m_Shade.SetActive(isShown);
}

void RewardChooseView::RecordChoice(const WishCard& chosen) const {
    GameLevelRoom* const room = CurrentRoom();
    if (room == nullptr) return;
    std::vector<int> offered;
    for (const WishCard* const card : Cards()) {
        if (card->Wish() != nullptr) offered.push_back(card->WishID());
    }
    room->RecordWishChoice(offered, chosen.WishID());
}

void RewardChooseView::PlayCollected() {
    // The hero is looked up only when the delay is over, since there may be none by then.
    if (PlayerActor* const hero = Hero()) {
        SystemController::VFXSystem->CreateInstance("EF_Common_collectcomplete", hero->GetTransform(), {});
    }
}

void RewardChooseView::OnActingEnd() {
    if (SystemController::ViewSystem->NowPanel() == this) SystemController::ViewSystem->BackPrePanel();
    // Noted before the room is told, so that whatever `TellRoom` sets off can't change which
    // reward is released.
    const Engine::Ref<RewardObject> reward(TouchObject());
    if (GameLevelRoom* const room = CurrentRoom()) TellRoom(Engine::Bind<&GameLevelRoom::OnRoomRewardAcquired>(*room));
    if (reward) AddressableUtility::Release(&reward->Object());
}

}  // namespace Ashvane
