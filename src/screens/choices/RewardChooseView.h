#pragma once

#include <set>
#include <utility>
#include <vector>

#include "engine/ui/Button.h"
#include "kit/bridge/BISystem.h"
#include "kit/bridge/HalvexSDKSystem.h"
#include "screens/choices/TouchActingViewBase.h"
#include "screens/choices/WishCard.h"

namespace Ashvane {

class AbilityTipsView;

// The base of the three screens on which the player chooses one of several cards. The screen appears once the cards are
// ready, can draw anew for a video, and closes after the choice. If there is nothing to choose from, the reward counts
// as taken.
class RewardChooseView : public TouchActingViewBase {
public:
    RewardChooseView(ViewFactory::ViewId viewId, Engine::SceneObject& root, RewardedVideoPositionEnum refreshPosition,
                     PurchaseEventType refreshEvent);

    // After the choice, later panels return to the panel before this one.
    ViewFactory::ViewId WayBack() const override {
        return m_IsClickable ? ViewId : LastView.value_or(ViewFactory::ViewId::GameMain);
    }

protected:
    using Offers = std::set<std::pair<int, int>>;  // pairs of a wish's id and quality

    void OpenFor(RewardObject& reward, bool isRefreshable);  // opens the screen with the current draw
    virtual void Draw() = 0;
    virtual Offers Drawn() const = 0;
    // Fills the cards with the current draw; `loaded` is called once for each card.
    virtual void SetAbilityItems(const Engine::Listener<>& loaded) = 0;
    virtual void OnSelected(WishCard&) {}
    virtual void Take(WishCard& chosen) = 0;
    virtual void TellRoom(const Engine::Listener<>& acquired) { acquired(); }  // called once the screen has closed

    std::vector<WishCard*> Cards() const;
    void SetChosenAbility(WishCard* card);            // none clears the choice
    void RecordChoice(const WishCard& chosen) const;  // for the room's analytics

    void OnShow() override;
    void OnActingBegin() override;
    void OnActingEnd() override;

private:
    static constexpr float CardDistance = 450;
    static constexpr float CardStay = 0.5f;  // seconds for which the cards stay visible after the choice

    void Arrange();
    void SetClickable(bool isClickable);
    void OnCardClicked(WishCard& card);
    void OnAbilityDataLoaded();
    void RefreshAbility();
    bool DrawOthers();
    void OnAbilityRefreshResult(bool success);
    void SelectAbility();
    void HidePanel();
    void SetPanelShown(bool isShown);
    void PlayCollected();

    const RewardedVideoPositionEnum m_RefreshPosition;
    const PurchaseEventType m_RefreshEvent;
    Engine::SceneObject &m_Shade, &m_ChoosePanel, &m_AbilityItems, &m_BtnRefresh;
    Engine::Button& m_BtnConfirm;
    AbilityTipsView& m_AbilityTips;
    Engine::Ref<WishCard> m_ChosenAbility;
    Offers m_Shown;
    bool m_IsClickable = false, m_IsRefreshable = false;
    int m_AbilityNum = 0, m_LoadedAbilityNum = 0;  // number of cards, and of those that are loaded
};

}  // namespace Ashvane
