#pragma once

#include <optional>
#include <unordered_map>
#include <vector>

#include "core/systems/SystemBase.h"
#include "data/BossSkill.h"
#include "data/LevelReward.h"
#include "data/tables/Table.h"
#include "engine/assets/DataAssets.h"
#include "engine/assets/Held.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// Owns the game's tables: `SystemController::DataTableSystem->Table().MonsterByID.At(101)`. Its start ends once they
// are read. What would be slow to look for in them it has put in order.
class DataTableSystem : public SystemBase {
public:
    struct RewardProp {
        int PropId = 0;
        int PropNum = 0;
    };
    struct Reward {  // for reaching a level
        int Level = 0;
        std::vector<RewardProp> Props;
    };
    struct DropReward {  // that lies in a room
        LevelReward Reward;
        Engine::Vector3 DropPosition;
    };

    const Tables::Table& Table() const { return m_Table; }

    // From the farthest band of the boss's stage that begins before this distance. The first stage is 0.
    const std::vector<SkillWeight>* GetBossSkillWeightByStageAndDistance(int bossID, int stageIndex,
                                                                         float distance) const;

    // The remould wishes that the played hero may still get. None: his role has no such wishes.
    std::optional<std::vector<const Tables::GodWish*>> GetAvailableRemouldAbility() const;
    static bool IsRemouldAbilityCanGet(const Tables::GodWish& ability);

    static int GetCombinedId(int roleId, int level) { return level + roleId * 1000; }
    const Tables::RoleLevelProperty* GetLevelProperty(int roleId, int level) const;
    const std::vector<Reward>* GetRolesLevelRewards(int roleId) const;  // by ascending level
    const std::vector<RewardProp>* GetLevelUpReward(int roleId, int level) const;

protected:
    void Start() override;

private:
    using BossStages = std::vector<std::vector<Gameplay::BossSkill>>;

    void DataTableLoadComplete(Engine::BytesAsset* file);
    void Post();
    void PostDealBossSkill();
    void PostRoleLevelProperty();
    void PostRemouldAbilities();
    static std::optional<Reward> GetRewardOfTargetLevel(const Tables::RoleLevelProperty& levelProperty);

    Engine::Held<Engine::BytesAsset> m_File;  // the rows refer to its texts
    Tables::Table m_Table;
    std::unordered_map<int, BossStages> m_BossStages;                                      // by monster
    std::unordered_map<int, std::vector<const Tables::GodWish*>> m_RolesRemouldAbilities;  // by role
    std::unordered_map<int, const Tables::RoleLevelProperty*> m_RoleLevelProperties;       // by combined id
    std::unordered_map<int, std::vector<Reward>> m_RoleLevelUpRewards;                     // by role
};

}  // namespace Ashvane
