/*
 * Runs the panel from its loading to its closing and switches between its tabs. The first `Call`
 * requests the object; `OnWake` registers it as the world's instance, and `OnArrived` then opens
 * it. Later calls find the instance and open it directly. Opening holds the player's control and
 * stops time, and closing undoes both. The selected tab is remembered while the panel is closed.
 */
#include "screens/debug/GmView.h"

#include <utility>

#include "combat/area/DamageDetectorPreviewer.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "data/LocalizationSystem.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Describe.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "engine/scene/References.h"
#include "kit/services/profile/StorageCommon.h"
#include "levels/LevelRoomMonsterDebugger.h"

DESCRIBE(Ashvane::GmView, (), BtnKillSingleMonster, BtnKillAllMonster, BtnEntrance, BtnClose, TextPlayerId,
         ToggleDamagePreview, ViewContent, DropdownFunction, TabViews);

namespace Ashvane {

CONTENT_KIND(Engine::Component, GmView);

// Kept per world. `IsComing` is true from the request for the panel until its arrival.
struct CurrentGmView {
    Engine::Ref<GmView> Instance;
    bool IsComing = false;
};

namespace {

void OnArrived(Engine::SceneObject*) {
    Engine::PerWorld<CurrentGmView>().IsComing = false;
    if (GmView* const panel = GmView::Instance()) panel->Open();
}

}  // namespace

GmView* GmView::Instance() { return Engine::PerWorld<CurrentGmView>().Instance.Get(); }

void GmView::Call() {
    if (GmView* const panel = Instance()) return panel->Open();
    // `exchange` tests and sets the flag in one step, so a second call during the load doesn't
    // request a second panel. The check for a started game has to stay first: otherwise a call
    // that is turned down would leave the flag set and block later ones.
    if (!SystemController::Started() || std::exchange(Engine::PerWorld<CurrentGmView>().IsComing, true)) return;
    AddressableUtility::GetGameObject("GmView", Engine::Bind<&OnArrived>());
}

void GmView::OnWake() {
    Engine::PerWorld<CurrentGmView>().Instance = this;
    ViewContent->SetActive(false);
    // `OnFunctionSelect` hides only the tab it has shown itself, so all of them must start hidden.
    for (const auto& tab : TabViews) tab->Hide();
    BtnEntrance->Clicked.Add(Engine::Bind<&GmView::Open>(*this));
    BtnClose->Clicked.Add(Engine::Bind<&GmView::Close>(*this));
    BtnKillSingleMonster->Clicked.Add(Engine::Bind<&GmView::KillSingleMonster>(*this));
    BtnKillAllMonster->Clicked.Add(Engine::Bind<&GmView::KillAllMonster>(*this));
    ToggleDamagePreview->Changed.Add(Engine::Bind<&GmView::PreviewDamage>());
    DropdownFunction->Changed.Add(Engine::Bind<&GmView::OnFunctionSelect>(*this));
    // The listener hears later changes only, so the starting value is applied here.
    OnFunctionSelect(DropdownFunction->Value());
}

void GmView::OnEnable() {
    const Halvexkit::StorageCommon* const player = Halvexkit::PlayerRecord();
    // Without a player record the id is shown as 0.
    TextPlayerId->Content = Localized(Tables::TextId::PlayerId, player != nullptr ? player->PlayerId.Get() : 0);
}

void GmView::Open() {
    m_Control.Hold();
    Engine::Time::SetScale(0);
    ViewContent->SetActive(true);
}

void GmView::Close() {
    Engine::Time::SetScale(1);
    ViewContent->SetActive(false);
    m_Control.Release();
}

void GmView::OnFunctionSelect(int functionIndex) {
    if (functionIndex == m_ViewTabIndex) return;
    if (m_ViewTabIndex != -1) TabViews[std::size_t(m_ViewTabIndex)]->Hide();
    // A function without a tab counts as -1, which keeps the index valid for the next `Hide`. With
    // three tabs, 2 shows the last one, and 3 shows none.
    m_ViewTabIndex = functionIndex < int(TabViews.size()) ? functionIndex : -1;
    if (m_ViewTabIndex != -1) TabViews[std::size_t(m_ViewTabIndex)]->Show();
}

// The panel is closed first, because the commands do nothing while the player can't act.
void GmView::KillSingleMonster() {
    Close();
    LevelRoomMonsterDebugger::KillSingleMonster();
}

void GmView::KillAllMonster() {
    Close();
    LevelRoomMonsterDebugger::KillAllMonster();
}

void GmView::PreviewDamage(bool shown) {
    DamageDetectorPreviewer::ValidateCanvas();
    DamageDetectorPreviewer::Enable(shown);
}

}  // namespace Ashvane
