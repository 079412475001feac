#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace Ashvane {

struct TalentInfo {
    int Id = 0;     // of its GodWish
    int Level = 0;  // 0: locked
    bool IsUnlockRewardGet = false;
    bool IsMaxLevelRewardGet = false;
};

enum class TalentRewardType { Unlock, MaxLevel };

struct AuthorityInfo {
    int Id = 0;
    int Level = 0;
    bool IsUsing = false;
    std::vector<TalentInfo> UnlockedTalents;
};

struct RoleInformation {
    int ID = 0;
    int Level = 0;
    int Exp = 0;         // not spent yet
    int LevelUpExp = 0;  // what the next level takes
    int Health = 0;      // here and below: of the level, and the rewards for reaching it
    int InitialGold = 0;
    int RebirthTime = 0;
    std::optional<std::vector<AuthorityInfo>> Authorities;  // the first one is in use; none: he has nothing to learn
};

// What the hero's profile shows: the heroes that are unlocked, their levels, their talents. It lasts until the game
// ends; nothing of it is saved.
class GameplayDataVisitor {
public:
    using Roles = std::vector<std::shared_ptr<RoleInformation>>;

    static int GetUsingRole();
    static const Roles& GetOwnedRole();  // made anew, all at level 0; the one in use comes first, unlocked or not
    static std::shared_ptr<RoleInformation> GetRoleInformation(int roleID);  // of the heroes last listed
    static std::shared_ptr<RoleInformation> GetUsingRoleInformation() { return GetRoleInformation(GetUsingRole()); }
    static int GetRolePriority(const RoleInformation& role);
    // What a hero will have who rises as far as his experience goes. None: the level that he reaches isn't known.
    static std::optional<RoleInformation> GetUpLevelResult(int roleId, int level, int exp);
    static void UpLevel(int roleId);
    static const std::vector<AuthorityInfo>* GetOwnedAuthorities(int roleId);

    static std::vector<TalentInfo>& GetAllTalents(int authority);
    static TalentInfo* GetTalent(int talentId);

    // They call back with what has changed.
    static void UnlockTalent(int talentId, const std::function<void(TalentInfo*)>& callback);
    static void IntensifyTalent(int talentId, const std::function<void(TalentInfo*)>& callback);
    static void GetTalentReward(int talentId, TalentRewardType type,
                                const std::function<void(int propId, int count)>& callback);
};

}  // namespace Ashvane
