#include "data/DataTableSystem.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>

#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "data/PlayedHero.h"
#include "data/rows/ShownTexts.h"
#include "data/tables/DescribeTable.h"
#include "data/tables/TableReader.h"
#include "engine/app/Loop.h"
#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/ui/Translation.h"

namespace Ashvane {

namespace {

template <class Map> auto Find(const Map& map, int key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

// Returns the entry at this place of a parallel list.
template <class T> T PartnerOf(std::size_t place, const std::vector<T>& list, std::string_view table, int row) {
    if (place < list.size()) return list[place];
    throw std::out_of_range(fmt::format("{} {} has lists that belong together and differ in length", table, row));
}

}  // namespace

void DataTableSystem::Start() {
    AddressableUtility::LoadObject(AddressDefine::DataTableConfig,
                                   Engine::Bind<&DataTableSystem::DataTableLoadComplete>(*this));
}

void DataTableSystem::DataTableLoadComplete(Engine::BytesAsset* file) {
    m_File = Engine::Held(file);
    try {
        if (file == nullptr)
            throw Engine::Error(fmt::format("there is no asset \"{}\"", AddressDefine::DataTableConfig));
        Tables::TableReader reader(file->Bytes);
        m_Table.Deserialize(reader);
        Post();
    } catch (const std::exception& error) {
        return Engine::PerWorld<Engine::Loop>().Fail(
            fmt::format("The game can't start without its tables: {}", error.what()));
    }
    StartFinish();
}

void DataTableSystem::Post() {
    PostTranslate();
    PostDealBossSkill();
    PostRoleLevelProperty();
    PostRemouldAbilities();
}

void DataTableSystem::PostTranslate() {
    const auto translate = [](std::string_view& text) { text = Engine::Translation::Of(text); };
    Tables::ForEachShownColumn([&]<class Row, class M>(M Row::* column) {
        for (Row& row : m_Table.*Tables::FindTable<Row>().Found) {
            if constexpr (Tables::IsList<M>) {
                std::ranges::for_each(row.*column, translate);
            } else {
                translate(row.*column);
            }
        }
    });
}

void DataTableSystem::PostDealBossSkill() {
    using Row = Tables::BossSkill;
    struct Stage {
        float Row::* Distance;
        std::vector<int> Row::* SkillPool;
        std::vector<float> Row::* SkillWeight;
    };
    static constexpr std::array<Stage, 4> Stages = {{
        {&Row::Stage1Distance, &Row::Stage1SkillPool, &Row::Stage1SkillWeight},
        {&Row::Stage2Distance, &Row::Stage2SkillPool, &Row::Stage2SkillWeight},
        {&Row::Stage3Distance, &Row::Stage3SkillPool, &Row::Stage3SkillWeight},
        {&Row::Stage4Distance, &Row::Stage4SkillPool, &Row::Stage4SkillWeight},
    }};
    for (const Row& row : m_Table.BossSkill) {
        BossStages& stages = m_BossStages[row.BossID];
        for (std::size_t k = 0; k < Stages.size(); ++k) {
            const auto& [distance, pool, weights] = Stages[k];
            if (row.*distance < 0) continue;
            if (stages.size() <= k) stages.resize(k + 1);
            Gameplay::BossSkill& band = stages[k].emplace_back(row.*distance);
            for (std::size_t i = 0; i < (row.*pool).size(); ++i) {
                band.SkillWeights.push_back({(row.*pool)[i], PartnerOf(i, row.*weights, "BossSkill", row.ID)});
            }
        }
    }
}

void DataTableSystem::PostRoleLevelProperty() {
    std::ranges::stable_sort(m_Table.RoleLevelProperty, {},
                             [](const Tables::RoleLevelProperty& row) { return GetCombinedId(row.RoleID, row.Level); });
    for (const Tables::RoleLevelProperty& row : m_Table.RoleLevelProperty) {
        m_RoleLevelProperties.try_emplace(GetCombinedId(row.RoleID, row.Level), &row);
        if (auto reward = GetRewardOfTargetLevel(row)) m_RoleLevelUpRewards[row.RoleID].push_back(std::move(*reward));
    }
}

std::optional<DataTableSystem::Reward> DataTableSystem::GetRewardOfTargetLevel(
    const Tables::RoleLevelProperty& levelProperty) {
    if (levelProperty.Rewards.empty()) return {};
    Reward reward{levelProperty.Level, {}};
    for (std::size_t i = 0; i < levelProperty.Rewards.size(); ++i) {
        const int count = PartnerOf(i, levelProperty.NumOfReward, "RoleLevelProperty", levelProperty.RoleID);
        reward.Props.push_back({levelProperty.Rewards[i], count});
    }
    return reward;
}

void DataTableSystem::PostRemouldAbilities() {
    for (const Tables::GodWish& wish : m_Table.GodWish) {
        if (wish.Category == Tables::WishCategory::Hammer) m_RolesRemouldAbilities[wish.BelongRole].push_back(&wish);
    }
}

const std::vector<SkillWeight>* DataTableSystem::GetBossSkillWeightByStageAndDistance(int bossID, int stageIndex,
                                                                                      float distance) const {
    const BossStages* const stages = Find(m_BossStages, bossID);
    if (stages == nullptr || stageIndex < 0 || stageIndex >= int(stages->size())) return nullptr;
    const Gameplay::BossSkill* best = nullptr;
    for (const Gameplay::BossSkill& band : (*stages)[std::size_t(stageIndex)]) {
        if (band.Distance < distance && (best == nullptr || band.Distance > best->Distance)) best = &band;
    }
    return best == nullptr ? nullptr : &best->SkillWeights;
}

std::optional<std::vector<const Tables::GodWish*>> DataTableSystem::GetAvailableRemouldAbility() const {
    const auto* const wishes = Find(m_RolesRemouldAbilities, Engine::PerWorld<PlayedHero>().RoleID());
    if (wishes == nullptr) return {};
    std::vector<const Tables::GodWish*> available;
    std::ranges::copy_if(*wishes, std::back_inserter(available),
                         [](const Tables::GodWish* wish) { return IsRemouldAbilityCanGet(*wish); });
    return available;
}

bool DataTableSystem::IsRemouldAbilityCanGet(const Tables::GodWish& ability) {
    const auto& isOwned = Engine::PerWorld<PlayedHero>().AlreadyOwned;
    return !isOwned(ability.ID) && std::ranges::none_of(ability.Exclusions, isOwned);
}

const Tables::RoleLevelProperty* DataTableSystem::GetLevelProperty(int roleId, int level) const {
    const auto* const row = Find(m_RoleLevelProperties, GetCombinedId(roleId, level));
    return row == nullptr ? nullptr : *row;
}

const std::vector<DataTableSystem::Reward>* DataTableSystem::GetRolesLevelRewards(int roleId) const {
    return Find(m_RoleLevelUpRewards, roleId);
}

const std::vector<DataTableSystem::RewardProp>* DataTableSystem::GetLevelUpReward(int roleId, int level) const {
    const std::vector<Reward>* const rewards = GetRolesLevelRewards(roleId);
    if (rewards == nullptr) return nullptr;
    const auto found = std::ranges::find(*rewards, level, &Reward::Level);
    return found == rewards->end() ? nullptr : &found->Props;
}

const Tables::Table& Table() { return SystemController::DataTableSystem->Table(); }

}  // namespace Ashvane
