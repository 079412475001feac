#include "data/GameplayDataVisitor.h"

#include <algorithm>
#include <unordered_map>

#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "data/GameEvents.h"
#include "data/PlayedHero.h"
#include "engine/base/PerWorld.h"

namespace Ashvane {

struct GameplayProfile {
    GameplayDataVisitor::Roles Roles;
    std::unordered_map<int, std::vector<TalentInfo>> Talents;  // by id of the authority
};

namespace {

// Other props than these three are ignored.
void AddRewards(const std::vector<DataTableSystem::RewardProp>& rewards, RoleInformation& role) {
    for (const DataTableSystem::RewardProp& prop : rewards) {
        if (prop.PropId == LevelUpProp::Health) role.Health += prop.PropNum;
        if (prop.PropId == LevelUpProp::InitialGold) role.InitialGold += prop.PropNum;
        if (prop.PropId == LevelUpProp::RebirthTime) role.RebirthTime += prop.PropNum;
    }
}

// Sets the values that the hero has at a level: those of its row, and the rewards of all levels up to it.
void SetValues(const Tables::RoleLevelProperty& row, RoleInformation& role) {
    role.LevelUpExp = row.Exp;
    role.Health = row.Health;
    role.InitialGold = row.InitialGold;
    role.RebirthTime = row.RebirthTime;
    for (int level = 0; level <= row.Level; level++) {
        const auto* const rewards = SystemController::DataTableSystem->GetLevelUpReward(row.RoleID, level);
        if (rewards != nullptr) AddRewards(*rewards, role);
    }
}

std::optional<std::vector<AuthorityInfo>> AuthoritiesOf(int roleId) {
    std::vector<AuthorityInfo> authorities;
    for (const Tables::Authority& row : Table().Authority) {
        if (row.RoleID == roleId) authorities.push_back({.Id = row.ID, .IsUsing = authorities.empty()});
    }
    return authorities.empty() ? std::nullopt : std::optional(std::move(authorities));
}

std::shared_ptr<RoleInformation> MakeRole(int id) {
    auto role = std::make_shared<RoleInformation>(RoleInformation{.ID = id, .Authorities = AuthoritiesOf(id)});
    const auto* const row = SystemController::DataTableSystem->GetLevelProperty(id, role->Level);
    if (row != nullptr) SetValues(*row, *role);
    return role;
}

}  // namespace

int GameplayDataVisitor::GetUsingRole() { return Engine::PerWorld<PlayedHero>().RoleID(); }

const GameplayDataVisitor::Roles& GameplayDataVisitor::GetOwnedRole() {
    std::vector<int> ids = SystemController::ArchiveSystem->GetNowUserArchive().UnLockRoles;
    const int inUse = GetUsingRole();
    if (inUse != PlayedHero::Nobody && std::ranges::count(ids, inUse) == 0) ids.push_back(inUse);
    Roles roles;
    for (const int id : ids) {
        const std::shared_ptr<RoleInformation> known = GetRoleInformation(id);
        roles.push_back(known != nullptr ? known : MakeRole(id));
    }
    std::ranges::stable_sort(roles, std::greater(), [](const auto& role) { return GetRolePriority(*role); });
    return Engine::PerWorld<GameplayProfile>().Roles = std::move(roles);
}

std::shared_ptr<RoleInformation> GameplayDataVisitor::GetRoleInformation(int roleID) {
    const Roles& roles = Engine::PerWorld<GameplayProfile>().Roles;
    const auto found = std::ranges::find(roles, roleID, [](const auto& role) { return role->ID; });
    return found == roles.end() ? nullptr : *found;
}

int GameplayDataVisitor::GetRolePriority(const RoleInformation& role) {
    constexpr int InUse = 10000;
    return role.Level + (role.ID == GetUsingRole() ? InUse : 0);
}

std::optional<RoleInformation> GameplayDataVisitor::GetUpLevelResult(int roleId, int level, int exp) {
    const Tables::RoleLevelProperty* row = nullptr;
    while ((row = SystemController::DataTableSystem->GetLevelProperty(roleId, level)) != nullptr) {
        if (row->Exp == 0 || exp < row->Exp) break;
        exp -= row->Exp;
        level++;
    }
    if (row == nullptr) return {};
    RoleInformation result{.ID = roleId, .Level = level, .Exp = exp};
    SetValues(*row, result);
    return result;
}

void GameplayDataVisitor::UpLevel(int roleId) {
    const std::shared_ptr<RoleInformation> role = GetRoleInformation(roleId);
    if (role == nullptr) return;
    std::optional<RoleInformation> result = GetUpLevelResult(roleId, role->Level, role->Exp);
    if (!result) return;
    result->Authorities = std::move(role->Authorities);
    *role = *std::move(result);
    EventDispatcher<GameEvent::RoleLevelUp>::Invoke({role.get()});
}

const std::vector<AuthorityInfo>* GameplayDataVisitor::GetOwnedAuthorities(int roleId) {
    const std::shared_ptr<RoleInformation> role = GetRoleInformation(roleId);
    return role != nullptr && role->Authorities ? &*role->Authorities : nullptr;
}

std::vector<TalentInfo>& GameplayDataVisitor::GetAllTalents(int authority) {
    const auto [entry, isNew] = Engine::PerWorld<GameplayProfile>().Talents.try_emplace(authority);
    if (isNew) {
        for (const Tables::GodWish& wish : Table().GodWish) {
            if (wish.Authority == authority) entry->second.push_back({.Id = wish.ID});
        }
    }
    return entry->second;
}

TalentInfo* GameplayDataVisitor::GetTalent(int talentId) {
    const Tables::GodWish* const wish = Table().GodWishByID.Find(talentId);
    if (wish == nullptr) return nullptr;
    std::vector<TalentInfo>& talents = GetAllTalents(wish->Authority);
    const auto found = std::ranges::find(talents, talentId, &TalentInfo::Id);
    return found == talents.end() ? nullptr : &*found;
}

void GameplayDataVisitor::UnlockTalent(int talentId, const std::function<void(TalentInfo*)>& callback) {
    TalentInfo* const talent = GetTalent(talentId);
    if (talent != nullptr) talent->Level = 1;
    if (callback) callback(talent);
}

void GameplayDataVisitor::IntensifyTalent(int talentId, const std::function<void(TalentInfo*)>& callback) {
    TalentInfo* const talent = GetTalent(talentId);
    if (talent == nullptr) return;
    ++talent->Level;
    if (callback) callback(talent);
}

void GameplayDataVisitor::GetTalentReward(int talentId, TalentRewardType type,
                                          const std::function<void(int propId, int count)>& callback) {
    TalentInfo* const talent = GetTalent(talentId);
    if (talent == nullptr) return;
    const Tables::GodWish& wish = Table().GodWishByID.At(talentId);
    const bool isMax = type == TalentRewardType::MaxLevel;
    (isMax ? talent->IsMaxLevelRewardGet : talent->IsUnlockRewardGet) = true;
    if (!callback) return;
    callback(isMax ? wish.MaxLevelReward : wish.UnlockReward, isMax ? wish.MaxLevelRewardNum : wish.UnlockRewardNum);
}

}  // namespace Ashvane
