#pragma once

#include <forward_list>
#include <memory>
#include <string>
#include <vector>

#include "data/rows/Rows.h"
#include "data/tables/RowMap.h"

namespace Tables {

class TableReader;

// All data tables of the game, read from one file. Nothing changes them after loading, so pointers to rows stay valid
// until the game ends.
class Table {
public:
    Table() = default;
    Table(const Table&) = delete;  // the maps point into the lists
    Table& operator=(const Table&) = delete;

    // Fills the table from a whole file. The file must stay in memory, since texts point into it. After a failure the
    // maps are empty.
    void Deserialize(TableReader& reader);

    const Tables::Global& GetKeyValue_Global() const { return Global.at(0); }

    // The rows in the order of the file, whose tables have the names of these lists.
    std::vector<Tables::Authority> Authority;
    std::vector<Tables::BossSkill> BossSkill;
    std::vector<Tables::Buff> Buff;
    std::vector<Tables::Chapter> Chapter;
    std::vector<Tables::ComboKill> ComboKill;
    std::vector<Tables::Drama> Drama;
    std::vector<Tables::DramaCondition> DramaCondition;
    std::vector<Tables::DramaSentence> DramaSentence;
    std::vector<Tables::Flagstone> Flagstone;
    std::vector<Tables::GodEnergy> GodEnergy;
    std::vector<Tables::GodWish> GodWish;
    std::vector<Tables::GodWishAlgorithm> GodWishAlgorithm;
    std::vector<Tables::GodWishLevel> GodWishLevel;
    std::vector<Tables::GodWishQuality> GodWishQuality;
    std::vector<Tables::IntensifyAlgorithm> IntensifyAlgorithm;
    std::vector<Tables::LevelBase> LevelBase;
    std::vector<Tables::LevelDistributionSection> LevelDistributionSection;
    std::vector<Tables::LevelRoom> LevelRoom;
    std::vector<Tables::Localization> Localization;
    std::vector<Tables::Monster> Monster;
    std::vector<Tables::MonsterAI> MonsterAI;
    std::vector<Tables::MonsterGenAlgorithm> MonsterGenAlgorithm;
    std::vector<Tables::MonsterGroup> MonsterGroup;
    std::vector<Tables::MonsterWaveRatio> MonsterWaveRatio;
    std::vector<Tables::Prop> Prop;
    std::vector<Tables::Role> Role;
    std::vector<Tables::RoleLevelProperty> RoleLevelProperty;
    std::vector<Tables::RoleResource> RoleResource;
    std::vector<Tables::Skill> Skill;
    std::vector<Tables::Global> Global;

    RowMap<&Tables::Authority::ID> AuthorityByID;
    RowMap<&Tables::BossSkill::ID> BossSkillByID;
    RowMap<&Tables::Buff::ID> BuffByID;
    RowMap<&Tables::Chapter::ID> ChapterByID;
    RowMap<&Tables::ComboKill::ID> ComboKillByID;
    RowMap<&Tables::Drama::ID> DramaByID;
    RowMap<&Tables::DramaCondition::ID> DramaConditionByID;
    RowMap<&Tables::DramaSentence::ID> DramaSentenceByID;
    RowMap<&Tables::Flagstone::ID> FlagstoneByID;
    RowMap<&Tables::Flagstone::GodType> FlagstoneByGodType;
    RowMap<&Tables::GodEnergy::GodType> GodEnergyByGodType;
    RowMap<&Tables::GodWish::ID> GodWishByID;
    RowMap<&Tables::GodWishAlgorithm::ID> GodWishAlgorithmByID;
    RowMap<&Tables::GodWishLevel::ID> GodWishLevelByID;
    RowMap<&Tables::GodWishQuality::ID> GodWishQualityByID;
    RowMap<&Tables::IntensifyAlgorithm::ID> IntensifyAlgorithmByID;
    RowMap<&Tables::LevelBase::Type> LevelBaseByType;
    RowMap<&Tables::LevelDistributionSection::ID> LevelDistributionSectionByID;
    RowMap<&Tables::LevelRoom::ID> LevelRoomByID;
    RowMap<&Tables::Localization::ID> LocalizationByID;
    RowMap<&Tables::Monster::ID> MonsterByID;
    RowMap<&Tables::MonsterAI::ID> MonsterAIByID;
    RowMap<&Tables::MonsterGenAlgorithm::ID> MonsterGenAlgorithmByID;
    RowMap<&Tables::MonsterGroup::ID> MonsterGroupByID;
    RowMap<&Tables::MonsterWaveRatio::WaveCount> MonsterWaveRatioByWaveCount;
    RowMap<&Tables::Prop::ID> PropByID;
    RowMap<&Tables::Prop::Type> PropByType;
    RowMap<&Tables::Role::ID> RoleByID;
    RowMap<&Tables::RoleResource::ID> RoleResourceByID;
    RowMap<&Tables::Skill::ID> SkillByID;

private:
    void FillMaps();

    std::shared_ptr<const std::forward_list<std::string>> m_ChangedTexts;
};

}  // namespace Tables
