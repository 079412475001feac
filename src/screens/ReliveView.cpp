/*
 * Offers a revival for watching a video when the hero has died. Confirming only requests the
 * video, and the revival itself happens in PlayVideoResult. Cancelling completes the death
 * instead.
 */
#include "screens/ReliveView.h"

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "engine/ui/Button.h"
#include "kit/bridge/BISystem.h"
#include "kit/bridge/HalvexSDKSystem.h"
#include "levels/DramaPlayer.h"
#include "levels/GameLevelSystem.h"
#include "levels/run/GameDataHandleSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

SCREEN(Relive, ReliveView);

ReliveView::ReliveView(ViewFactory::ViewId viewId, Engine::SceneObject& root) : ViewBase(viewId, root) {
    Find<Engine::Button>("SureButton").Clicked.Add(Engine::Bind<&ReliveView::OnSureButtonClick>(*this));
    Find<Engine::Button>("CancelButton").Clicked.Add(Engine::Bind<&ReliveView::OnCancelButtonClick>(*this));
}

void ReliveView::OnSureButtonClick() {
    SystemController::HalvexSDKSystem->PlayerRewardVideo(RewardedVideoPositionEnum::E_Rebirth,
                                                         Engine::Bind<&ReliveView::PlayVideoResult>(*this));
    SystemController::BISystem->SendGameEvent(GameEventType::FirstRelive);
}

void ReliveView::PlayVideoResult(bool result) {
    // A failed video leaves the screen open, so the player can try again or cancel.
    if (!result || !Root.Active()) return;  // the result may come after the screen was closed
    PlayerActor& hero = *Hero();
    AttributeProperty& attribute = hero.Attribute();
    // The life is spent only here, after the video has succeeded: a count of 2 becomes 1.
    attribute.SetValue(AttributeType::LeftReliveCount, attribute.GetValue(AttributeType::LeftReliveCount) - 1);
    hero.Relive();
    SystemController::ViewSystem->BackPrePanel();
    SystemController::GameDataHandleSystem->GamePlay.OnRelive();
    DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType::Relive, hero.RoleID());
    const GameLevelSystem& levels = *SystemController::GameLevelSystem;
    // There may be no current room, in which case the event reports a difficulty of 0.
    const int difficulty = levels.CurrentRoom ? levels.CurrentRoom->DifficultyCount() : 0;
    SystemController::BISystem->SendPurchaseEvent(PurchaseEventType::ReliveAd, unsigned(levels.CurChapterID),
                                                  unsigned(difficulty), unsigned(levels.CurGameLevelID),
                                                  unsigned(hero.RoleID()));
}

// Takes the Birth tag off before the final death is carried out, and closes the screen last.
void ReliveView::OnCancelButtonClick() {
    PlayerActor& hero = *Hero();
    hero.RemoveTag(ActorTag::Birth);
    hero.Internal_OnRealDead();
    Hide();
}

}  // namespace Ashvane
