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

// Owns the game's tables: `Table().MonsterByID.At(101)`. Its start ends when they are loaded. The functions below
// answer queries that would be slow on the plain tables.
class DataTableSystem : public SystemBase {
public:
    struct RewardProp {
        int PropId = 0;
        int PropNum = 0;
    };
    struct Reward {  // given when the hero reaches the level
        int Level = 0;
        std::vector<RewardProp> Props;
    };
    using DropReward = Ashvane::DropReward;

    const Tables::Table& Table() const { return m_Table; }

    // Of the stage's distance bands that begin below `distance`, the farthest one's skills. Stages count from 0.
    // nullptr when there is no such band.
    const std::vector<SkillWeight>* GetBossSkillWeightByStageAndDistance(int bossID, int stageIndex,
                                                                         float distance) const;

    // The remould wishes that the played hero can still get. std::nullopt when the hero's role has none at all.
    std::optional<std::vector<const Tables::GodWish*>> GetAvailableRemouldAbility() const;
    static bool IsRemouldAbilityCanGet(const Tables::GodWish& ability);

    static int GetCombinedId(int roleId, int level) { return level + roleId * 1000; }
    const Tables::RoleLevelProperty* GetLevelProperty(int roleId, int level) const;
    const std::vector<Reward>* GetRolesLevelRewards(int roleId) const;  // in ascending order of levels
    const std::vector<RewardProp>* GetLevelUpReward(int roleId, int level) const;

protected:
    void Start() override;

private:
    using BossStages = std::vector<std::vector<Gameplay::BossSkill>>;

    void DataTableLoadComplete(Engine::BytesAsset* file);
    void Post();
    void PostTranslate();
    void PostDealBossSkill();
    void PostRoleLevelProperty();
    void PostRemouldAbilities();
    static std::optional<Reward> GetRewardOfTargetLevel(const Tables::RoleLevelProperty& levelProperty);

    Engine::Held<Engine::BytesAsset> m_File;  // kept loaded, since the rows' texts point into it
    Tables::Table m_Table;
    std::unordered_map<int, BossStages> m_BossStages;                                      // by id of the monster
    std::unordered_map<int, std::vector<const Tables::GodWish*>> m_RolesRemouldAbilities;  // by id of the role
    std::unordered_map<int, const Tables::RoleLevelProperty*> m_RoleLevelProperties;       // by `GetCombinedId`
    std::unordered_map<int, std::vector<Reward>> m_RoleLevelUpRewards;                     // by id of the role
};

const Tables::Table& Table();  // the game's tables, as `DataTableSystem` holds them

}  // namespace Ashvane
