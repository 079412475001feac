/*
 * Fills the page of the hero being viewed and opens its popups for raising the level and for
 * rewards. Showing the page, changing the hero and a level-up all end in SetRoleProfile, which
 * reads the values anew. The level-up event is heard only between OnShow and OnHide.
 */
#include "screens/profile/InformationProfile.h"

#include <string>

#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "data/LocalizationSystem.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Text.h"
#include "screens/profile/RoleProfileView.h"
#include "ui/ViewSystem.h"

DESCRIBE(Ashvane::InformationProfile::AuthorityGroup, (), TextName, LevelIcon);
DESCRIBE(Ashvane::InformationProfile::LevelInfo, (), TextLevel, BtnLevelReward);
DESCRIBE(Ashvane::InformationProfile::PropertyInfo, (), Health, Gold, Rebirth);
DESCRIBE(Ashvane::InformationProfile, (), TextRoleName, Authority, Level, GameplayProperties, TextRoleDescription,
         ExpProgressBar, TextLevelUpTip, TextMaxLevelTip, BtnLevelUp, UpLevelView, GetRewardView);

namespace Ashvane {

CONTENT_KIND(Engine::Component, InformationProfile);

using LevelUps = EventDispatcher<GameEvent::RoleLevelUp>;

void InformationProfile::OnWake() {
    BtnLevelUp->Clicked.Add(Engine::Bind<&InformationProfile::UpLevel>(*this));
    Level.BtnLevelReward->Clicked.Add(Engine::Bind<&InformationProfile::GetReward>(*this));
}

void InformationProfile::OnShow() {
    LevelUps::AddListener(Engine::Bind<&InformationProfile::OnRoleLevelUp>(*this));
    if (const auto role = HostView->ViewRole()) SetRoleProfile(role->ID);
}

void InformationProfile::OnHide() {
    LevelUps::RemoveListener(Engine::Bind<&InformationProfile::OnRoleLevelUp>(*this));
    ClosePopups();
}

void InformationProfile::OnViewRoleChanged(int roleID) {
    ClosePopups();  // the popups show the previous hero
    SetRoleProfile(roleID);
}

bool InformationProfile::IsSafe() { return RoleProfileView::IsInHub(); }

// Name and story come from the table and the rest from the hero's own data. Without that data the
// method stops after the texts, and the other fields keep what they showed.
void InformationProfile::SetRoleProfile(int roleID) {
    if (const Tables::Role* const row = Table().RoleByID.Find(roleID)) {
        TextRoleName->Content = row->Name;
        TextRoleDescription->Content = row->Backstory;
    }
    const auto role = GameplayDataVisitor::GetRoleInformation(roleID);
    if (role == nullptr) return;
    Level.TextLevel->Content = std::to_string(role->Level);
    GameplayProperties.Health->TextValue->Content = std::to_string(role->Health);
    GameplayProperties.Gold->TextValue->Content = std::to_string(role->InitialGold);
    GameplayProperties.Rebirth->TextValue->Content = std::to_string(role->RebirthTime);
    ExpProgressBar->SetExp(role->Exp, role->LevelUpExp);
    ShowAuthority(roleID);
    // Must come after SetExp, because the button's readiness is read from the progress bar.
    ShowLevelUp(roleID, role->Level);
}

// Refreshes the bar and the button's readiness alone; the level and the other values stay as they
// are.
void InformationProfile::SetExperience(int experience) {
    ExpProgressBar->SetExp(experience);
    BtnLevelUp->IsReady = ExpProgressBar->CanUpLevel();
}

void InformationProfile::ShowAuthority(int roleID) {
    const std::vector<AuthorityInfo>* const owned = GameplayDataVisitor::GetOwnedAuthorities(roleID);
    // The first authority of the list is taken as the one in use, so a list that exists must have
    // at least one entry.
    const AuthorityInfo inUse = owned != nullptr ? owned->front() : AuthorityInfo();
    const Tables::Authority* const row = Table().AuthorityByID.Find(inUse.Id);
    Authority.TextName->Content = row != nullptr ? row->Name : "";
    for (std::size_t i = 0; i < Authority.LevelIcon.size(); i++) {
        // Level 2 with three marks lights those at 0 and 1 and leaves the one at 2 normal.
        Authority.LevelIcon[i]->SetIsActive(int(i) < inUse.Level);
    }
}

// A hero has a next level if the table has properties for level + 1. If so, the button is shown,
// and outside the hub it is locked and the tip explains why. Otherwise the button gives way to the
// tip for the highest level.
void InformationProfile::ShowLevelUp(int roleID, int level) {
    const bool hasNext = SystemController::DataTableSystem->GetLevelProperty(roleID, level + 1) != nullptr;
    BtnLevelUp->Object().SetActive(hasNext);
    BtnLevelUp->Interactable = IsSafe();
    BtnLevelUp->IsReady = ExpProgressBar->CanUpLevel();
    TextLevelUpTip->Object().SetActive(hasNext && !IsSafe());
    TextMaxLevelTip->Object().SetActive(!hasNext);
}

void InformationProfile::UpLevel() {
    // The button stays clickable without enough experience, so that a tap can tell the player what
    // is needed.
    if (!ExpProgressBar->CanUpLevel()) {
        return SystemController::ViewSystem->ShowMessageTip(Localized(Tables::TextId::NeedsExperience));
    }
    if (const auto role = HostView->ViewRole()) UpLevelView->Open(role->ID, role->Level, role->Exp);
}

void InformationProfile::GetReward() {
    if (const auto role = HostView->ViewRole()) GetRewardView->Open(role->ID);
}

void InformationProfile::OnRoleLevelUp(const GameEvent::RoleLevelUp& event) {
    UpLevelView->Close();
    const auto role = HostView->ViewRole();
    // The event may concern a hero other than the one on the page, whose values then needn't be
    // read again.
    if (role != nullptr && role->ID == event.RoleInformation->ID) SetRoleProfile(role->ID);
}

void InformationProfile::ClosePopups() {
    UpLevelView->Close();
    GetRewardView->Close();
}

}  // namespace Ashvane
