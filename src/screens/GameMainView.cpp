/*
 * Fills the battle screen from the current hero and from game events. The constructor looks up the
 * widgets by path and subscribes to the boss, button and role-change events. SetRoleProfile then
 * fills the hero's part as soon as a hero exists, either from OnShow or from the role-change
 * event. Later health changes pass through ShowHealth. The boss has two sliders: the real one
 * jumps to each new value, while the fake one trails behind it in a frame update that runs only
 * while the boss bar is active.
 */
#include "screens/GameMainView.h"

#include <fmt/format.h>

#include <algorithm>

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "core/time/MonoManager.h"
#include "engine/assets/Held.h"
#include "engine/base/PerWorld.h"
#include "engine/loop/Time.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "screens/AbilityTipsView.h"
#include "screens/HeadPortraitView.h"
#include "screens/profile/RoleProfileView.h"
#include "ui/PositionNotifyManager.h"

namespace Ashvane {

SCREEN(GameMain, GameMainView);

// Kept per world instead of in the view, so the static HeadPortraitSprite can answer without an
// instance of the screen.
struct LoadedHeadPortrait {
    Engine::Held<Engine::Sprite> Picture;
};

namespace {

// Does nothing while there is no manager, so showing and hiding the screen doesn't depend on one.
void ShowIndicators(bool shown) {
    if (PositionNotifyManager* const manager = PositionNotifyManager::Instance()) manager->Object().SetActive(shown);
}

}  // namespace

GameMainView::GameMainView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : ViewBase(viewId, root),
      m_BattleStage(&FindObject("InputControl/BattleStage")),
      m_BossBlood(&FindObject("BossBlood")),
      m_RoleBlood(&Find<Engine::Slider>("BaseInfo/Blood/BloodSlider")),
      m_BossRealBlood(&Find<Engine::Slider>("BossBlood/BossRealBlood")),
      m_BossFakeBlood(&Find<Engine::Slider>("BossBlood/BossFakeBlood")),
      m_BloodValue(&Find<Engine::Text>("BaseInfo/Blood/Value")),
      m_TextReliveCount(&Find<Engine::Text>("BaseInfo/Life/Text_ReliveCount")),
      m_BossName(&Find<Engine::Text>("BossBlood/BossName")),
      m_AttackButton(&Find<Engine::Image>("InputControl/BattleStage/Attack")),
      m_HeadPortrait(&Find<HeadPortraitView>("BaseInfo/HeadPortrait")),
      m_AbilityTips(&Find<AbilityTipsView>("BaseInfo/AbilityTips")) {
    m_HeadPortrait->OnClicked = Engine::Bind<&RoleProfileView::Open>();
    // The bar stays hidden until a BossBloodActiveEvent turns it on.
    m_BossBlood->SetActive(false);
    EventDispatcher<GameEvent::BossBloodActiveEvent>::AddListener(Engine::Bind<&GameMainView::BossBloodActive>(*this));
    EventDispatcher<GameEvent::BossBloodUpdateEvent>::AddListener(Engine::Bind<&GameMainView::OnBossHPChanged>(*this));
    EventDispatcher<GameEvent::ControlBattleButtons>::AddListener(
        Engine::Bind<&GameMainView::ControlBattleButtons>(*this));
    // The hero may not exist yet at this point. This event fills the screen when he arrives or is
    // replaced.
    SystemController::LocalPlayerSystem->RoleChangedEvent.Add(Engine::Bind<&GameMainView::SetRoleProfile>(*this));
}

Engine::Sprite* GameMainView::HeadPortraitSprite() { return Engine::PerWorld<LoadedHeadPortrait>().Picture.Get(); }

void GameMainView::OnShow() {
    m_AbilityTips->FloatGodWish();
    ShowIndicators(true);
    // Covers a hero who was there before the screen was shown. Without one, the role-change event
    // does this later.
    if (Hero() != nullptr) SetRoleProfile(Hero()->RoleID());
}

void GameMainView::OnHide() {
    m_AbilityTips->Dispose();
    ShowIndicators(false);
}

// Ignores the id in the event and reads the current hero, who must exist: he is dereferenced
// without a check. OnShow tests for him before it calls this.
void GameMainView::SetRoleProfile(int) {
    PlayerActor& hero = *Hero();
    AttributeProperty& attribute = hero.Attribute();
    SetHeadPortrait();
    m_Weapon.Load(*m_AttackButton, fmt::format("Action_{}", hero.RoleConfig().Res),
                  fmt::format("Role {}", hero.RoleID()));
    ShowHealth();
    m_TextReliveCount->Content = fmt::format("{}", attribute.GetValue(AttributeType::LeftReliveCount));
    m_AbilityTips->Initialize(hero);
    // From here on each attribute change of this hero, not just one of health, redraws the health
    // bar and its text.
    attribute.OnAttributeChange += Engine::Bind<&GameMainView::OnNowHPChanged>(*this);
}

// Reads the hero's values instead of the event's, which lack the additions of wishes.
void GameMainView::ShowHealth() {
    const PlayerActor* const hero = Hero();
    if (hero == nullptr) return;
    const float health = hero->Attribute().GetValue(AttributeType::CurrentHealth),
                most = hero->Attribute().GetValue(AttributeType::MaxHealth);
    // The slider takes a share from 0 to 1: 30 of 120 health gives 0.25. A maximum of 0 shows an
    // empty bar instead of dividing by zero.
    m_RoleBlood->SetValue(most > 0 ? health / most : 0);
    m_BloodValue->Content = fmt::format("{} / {}", health, most);
}

// Uses the portrait that is already loaded if its address matches the hero's. Otherwise it hides
// the portrait and starts a load, which ends in OnHeadPortraitLoaded. A hero without an address
// leaves the view as it is.
void GameMainView::SetHeadPortrait() {
    const std::string_view address = Hero()->RoleConfig().HeadPortrait;
    Engine::Sprite* const present = HeadPortraitSprite();
    if (present != nullptr && present->Address == address) return m_HeadPortrait->SetHeadPortrait(present);
    if (address.empty()) return;
    m_HeadPortrait->Object().SetActive(false);
    AddressableUtility::LoadObject(address, Engine::Bind<&GameMainView::OnHeadPortraitLoaded>(*this));
}

void GameMainView::OnHeadPortraitLoaded(Engine::Sprite* portrait) {
    // Takes hold of the picture before the early returns. Only a picture that is really used is
    // moved on into the per-world holder at the end.
    Engine::Held<Engine::Sprite> loaded(portrait);
    const bool isOfAnother =
        portrait != nullptr && Hero() != nullptr && portrait->Address != Hero()->RoleConfig().HeadPortrait;
    if (isOfAnother) return;  // the hero was changed while the picture was loaded
    // Undoes the hiding done by SetHeadPortrait. This comes before the null check, so a failed
    // load brings back the view with its earlier picture.
    m_HeadPortrait->Object().SetActive(true);
    if (portrait == nullptr) return;
    m_HeadPortrait->SetHeadPortrait(portrait);
    Engine::PerWorld<LoadedHeadPortrait>().Picture = std::move(loaded);
}

void GameMainView::BossBloodActive(const GameEvent::BossBloodActiveEvent& event) {
    m_BossName->Content = event.Name;
    m_BossBlood->SetActive(event.Active);
    // Removed in both cases. A second event with Active set therefore replaces the registration
    // instead of adding another, which would move the trail twice per frame.
    MonoManager::Instance().UnRegisterUpdate(Engine::Bind<&GameMainView::FakeBloodUpdate>(*this));
    if (event.Active) {
        MonoManager::Instance().RegisterUpdate(Engine::Bind<&GameMainView::FakeBloodUpdate>(*this));
    } else {
        // Both bars are filled again when the boss bar goes away, so the next boss starts with
        // full ones.
        m_BossRealBlood->SetValue(1);
        m_BossFakeBlood->SetValue(1);
    }
}

void GameMainView::OnBossHPChanged(const GameEvent::BossBloodUpdateEvent& event) {
    m_BossRealBlood->SetValue(event.Percent);
    // The real bar is set first, so this tells the trail whether the fake bar already stands at
    // the new value or has a distance to cover.
    m_BossTrail.OnHealthChanged(Engine::Approximately(m_BossFakeBlood->Value(), m_BossRealBlood->Value()));
}

// Moves the boss's health aside where the screen is too narrow for it in the middle, beside the hero's.
void GameMainView::PlaceBossBlood() {
    constexpr float Gap = 24;
    auto& boss = *Engine::RectTransform::Of(&m_BossBlood->GetTransform());
    const auto& hero = *Engine::RectTransform::Of(&m_RoleBlood->GetTransform());
    // Both are horizontal positions in the same space: the right end of the hero's bar, and the
    // left end the boss's bar has with an offset of 0.
    const float heroEnd = hero.Position().x + hero.Area().X + hero.Area().Width,
                centered = Root.GetTransform().Position().x + boss.Area().X;
    // With heroEnd 500 and centered 450 the bar moves right by 500 + 24 - 450 = 74. With centered
    // 600 the result would be negative, so the offset is 0 and the bar stays in the middle.
    boss.AnchoredPosition.x = std::max(0.0f, heroEnd + Gap - centered);
}

// Runs each frame while the boss bar is active. The placement is repeated here, so it follows a
// change of the screen's size.
void GameMainView::FakeBloodUpdate() {
    PlaceBossBlood();
    const float step = m_BossTrail.Step(Engine::Time::Delta());
    m_BossFakeBlood->SetValue(Engine::MoveTowards(m_BossFakeBlood->Value(), m_BossRealBlood->Value(), step));
}

void GameMainView::ControlBattleButtons(const GameEvent::ControlBattleButtons& event) {
    m_BattleStage->SetActive(event.DisplayControlButtons);
}

}  // namespace Ashvane
