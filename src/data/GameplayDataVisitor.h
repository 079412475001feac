#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace Ashvane {

struct TalentInfo {
    int Id = 0;     // of the talent's GodWish row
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
    int Exp = 0;         // experience that isn't spent yet
    int LevelUpExp = 0;  // experience that the next level costs
    int Health = 0;      // this and the next two include the level-up rewards
    int InitialGold = 0;
    int RebirthTime = 0;
    // The first authority is in use; std::nullopt when the role has none.
    std::optional<std::vector<AuthorityInfo>> Authorities;
};

// Ids of the props that a level-up adds to the hero's values. Higher ids stand for things.
namespace LevelUpProp {
inline constexpr int Health = 1, InitialGold = 2, RebirthTime = 3;
}

// The data of the hero's profile: unlocked heroes, their levels and talents. It lasts until the game ends and isn't
// saved.
class GameplayDataVisitor {
public:
    using Roles = std::vector<std::shared_ptr<RoleInformation>>;

    static int GetUsingRole();
    // Lists the heroes anew; new ones have level 0. The hero in use comes first, also when it isn't unlocked.
    static const Roles& GetOwnedRole();
    static std::shared_ptr<RoleInformation> GetRoleInformation(int roleID);  // a hero of the last `GetOwnedRole`
    static std::shared_ptr<RoleInformation> GetUsingRoleInformation() { return GetRoleInformation(GetUsingRole()); }
    static int GetRolePriority(const RoleInformation& role);
    // The hero's values after all level-ups that the experience pays for. std::nullopt when the tables lack the level
    // reached.
    static std::optional<RoleInformation> GetUpLevelResult(int roleId, int level, int exp);
    static void UpLevel(int roleId);
    static const std::vector<AuthorityInfo>* GetOwnedAuthorities(int roleId);

    static std::vector<TalentInfo>& GetAllTalents(int authority);
    static TalentInfo* GetTalent(int talentId);

    // These change the talent and pass the result to the callback.
    static void UnlockTalent(int talentId, const std::function<void(TalentInfo*)>& callback);
    static void IntensifyTalent(int talentId, const std::function<void(TalentInfo*)>& callback);
    static void GetTalentReward(int talentId, TalentRewardType type,
                                const std::function<void(int propId, int count)>& callback);
};

}  // namespace Ashvane
