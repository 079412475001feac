#pragma once

#include <set>
#include <utility>
#include <vector>

#include "kit/bridge/BISystem.h"
#include "kit/bridge/HalvexSDKSystem.h"
#include "screens/choices/TouchActingViewBase.h"
#include "screens/choices/WishCard.h"

namespace Ashvane {

class AbilityTipsView;

// What the three screens have in common whose cards the player chooses one of: it shows itself once the cards are
// ready, may draw anew for a short film, and goes when the choice is made. Without anything to choose from the reward
// counts as taken.
class RewardChooseView : public TouchActingViewBase {
public:
    RewardChooseView(ViewFactory::ViewId viewId, Engine::SceneObject& root, RewardedVideoPositionEnum refreshPosition,
                     PurchaseEventType refreshEvent);

    // Whoever comes after the choice doesn't lead back to it.
    ViewFactory::ViewId WayBack() const override {
        return m_IsClickable ? ViewId : LastView.value_or(ViewFactory::ViewId::GameMain);
    }

protected:
    using Offers = std::set<std::pair<int, int>>;  // wishes by their ids, each with its quality

    void OpenFor(RewardObject& reward, bool isRefreshable);  // with what is drawn already
    virtual void Draw() = 0;
    virtual Offers Drawn() const = 0;
    virtual void SetAbilityItems(const Engine::Listener<>& loaded) = 0;  // to what is drawn; each card reports
    virtual void OnSelected(WishCard&) {}
    virtual void Take(WishCard& chosen) = 0;
    virtual void TellRoom(const Engine::Listener<>& acquired) { acquired(); }  // when the screen has gone

    std::vector<WishCard*> Cards() const;
    void SetChosenAbility(WishCard* card);            // none: nothing is chosen
    void RecordChoice(const WishCard& chosen) const;  // for the room's statistics

    void OnShow() override;
    void OnActingBegin() override;
    void OnActingEnd() override;

private:
    static constexpr float CardDistance = 450;
    static constexpr float CardStay = 0.5f;  // seconds for which the cards are still seen after the choice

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
    AbilityTipsView& m_AbilityTips;
    Engine::Ref<WishCard> m_ChosenAbility;
    Offers m_Shown;
    bool m_IsClickable = false, m_IsRefreshable = false;
    int m_AbilityNum = 0, m_LoadedAbilityNum = 0;  // cards that report, and have reported
};

}  // namespace Ashvane
