#include "Checker.h"
#include "Rules.h"
#include "data/rows/ShownTexts.h"

using namespace Tables;

namespace {

template <class Row> std::string_view FirstColumn() {
    std::string_view first;
    Ashvane::Engine::ForEachMember<Row>([&](std::string_view name, ...) {
        if (first.empty()) first = name;
    });
    return first;
}

// The first column is the key of tables that have a map for it. The map would hide all but the last row with the same
// key.
template <class Row, class K, K Row::* Key> void CheckKey(Checker& check, const RowMap<Key>& map) {
    if (Checker::NameOf(Key) != FirstColumn<Row>()) return;
    for (const Row& row : RowsOf<Row>(check.Table())) {
        check.Require(map.Find(row.*Key) == &row, row, Key, "another row has the same key");
    }
}

void CheckKeys(Checker& check) {
    Ashvane::Engine::ForEachMember<Tables::Table>([&]<class M>(std::string_view, M Tables::Table::* member) {
        if constexpr (!IsList<M>) CheckKey(check, check.Table().*member);
    });
}

void CheckNumbers(Checker& check) {
    const Tables::Table& table = check.Table();
    check.RequireRow(&Authority::RoleID, table.RoleByID);
    check.RequireRow(&BossSkill::BossID, table.MonsterByID);
    check.RequireRow(&BossSkill::Stage1SkillPool, table.SkillByID);
    check.RequireRow(&BossSkill::Stage2SkillPool, table.SkillByID);
    check.RequireRow(&BossSkill::Stage3SkillPool, table.SkillByID);
    check.RequireRow(&BossSkill::Stage4SkillPool, table.SkillByID);
    check.RequireRow(&Chapter::FollowUpChapterID, table.ChapterByID, {0});
    check.RequireRow(&Chapter::DistributionSections, table.LevelDistributionSectionByID);
    check.RequireRow(&Chapter::MonsterGenAlgorithmID, table.MonsterGenAlgorithmByID);
    check.RequireRow(&Drama::SentenceList, table.DramaSentenceByID);
    check.RequireRow(&Drama::Conditions, table.DramaConditionByID);
    check.RequireRow(&DramaCondition::RoleId, table.RoleByID, {-1});
    check.RequireRow(&DramaCondition::MonsterId, table.MonsterByID, {0});
    check.RequireRow(&DramaCondition::LevelId, table.LevelRoomByID, {0});
    check.RequireRow(&DramaCondition::FlagstoneId, table.FlagstoneByID, {0});
    check.RequireRow(&DramaSentence::NextID, table.DramaSentenceByID, {-1});
    check.RequireRow(&Flagstone::AlgorithmID, table.GodWishAlgorithmByID, {0});
    check.RequireRow(&Global::ShopDescription1, table.LocalizationByID);
    check.RequireRow(&Global::ShopDescription2, table.LocalizationByID);
    check.RequireRow(&Global::ShopDescription3, table.LocalizationByID);
    check.RequireRow(&GodWish::BelongRole, table.RoleByID, {0});
    check.RequireRow(&GodWish::Authority, table.AuthorityByID, {0});
    check.RequireRow(&GodWish::LevelList, table.GodWishLevelByID);
    check.RequireRow(&GodWish::QualityList, table.GodWishQualityByID);
    check.RequireRow(&GodWish::Exclusions, table.GodWishByID);
    check.RequireRow(&GodWish::UnlockReward, table.PropByID, {0});
    check.RequireRow(&GodWish::MaxLevelReward, table.PropByID, {0});
    check.RequireRow(&GodWishLevel::UpLevelRequiredProp, table.PropByID, {0});
    check.RequireRow(&LevelRoom::MonsterGenGroups, table.MonsterGroupByID);
    check.RequireRow(&LevelRoom::MonsterGenAlgorithmID, table.MonsterGenAlgorithmByID, {0});
    check.RequireRow(&LevelRoom::GodWishAlgorithmID, table.GodWishAlgorithmByID);
    check.RequireRow(&LevelRoom::IntensifyAlgorithmID, table.IntensifyAlgorithmByID);
    check.RequireRow(&Monster::Res, table.RoleResourceByID);
    check.RequireRow(&Monster::AIParam, table.MonsterAIByID);
    check.RequireRow(&Monster::Skills, table.SkillByID);
    check.RequireRow(&MonsterGroup::FirstWaveMonsters, table.MonsterByID);
    check.RequireRow(&MonsterGroup::SecondWaveMonsters, table.MonsterByID);
    check.RequireRow(&MonsterGroup::ThirdWaveMonsters, table.MonsterByID);
    check.RequireRow(&MonsterGroup::FourthWaveMonsters, table.MonsterByID);
    check.RequireRow(&MonsterGroup::FifthWaveMonsters, table.MonsterByID);
    check.RequireRow(&MonsterGroup::SixthWaveMonsters, table.MonsterByID);
    check.RequireRow(&Role::NormalAttackAbility, table.SkillByID);
    check.RequireRow(&Role::SpecialAttackAbility, table.SkillByID);
    check.RequireRow(&Role::DashNormalAttackAbility, table.SkillByID);
    check.RequireRow(&Role::DashSpeciallAttackAbility, table.SkillByID);
    check.RequireRow(&RoleLevelProperty::RoleID, table.RoleByID);
    check.RequireRow(&RoleLevelProperty::Rewards, table.PropByID, {1, 2, 3});  // health, gold, lives
}

void CheckAddresses(Checker& check) {
    check.RequireAsset(&DramaSentence::Tachie, "sprite");
    check.RequireAsset(&DramaSentence::Voice, "audio clip", Checker::MayBeEmpty);
    check.RequireAsset(&Flagstone::DropResPath, "template", Checker::MayBeEmpty);
    check.RequireAsset(&Flagstone::RewardTipsResPath, "template", Checker::MayBeEmpty);
    check.RequireAsset(&Global::ShieldBrokenVFX, "VFXInstance", Checker::MayBeEmpty);
    check.RequireAsset(&Global::ReliveVFX, "VFXInstance", Checker::MayBeEmpty);
    check.RequireAsset(&GodWish::Icon, "sprite");
    check.RequireAsset(&LevelRoom::SceneRes, "scene");
    check.RequireAsset(&Monster::Logic, "behaviour tree");
    check.RequireAsset(&Prop::DropResPath, "template", Checker::MayBeEmpty);
    check.RequireAsset(&Prop::RewardTipsResPath, "template", Checker::MayBeEmpty);
    check.RequireAsset(&Role::Res, "template");
    check.RequireAsset(&Role::HeadPortrait, "sprite");
    check.RequireAsset(&Role::ShowVideo, "video clip", Checker::MayBeEmpty);
    check.RequireAsset(&Role::ShowRes, "template");
    check.RequireAsset(&Role::TouchBoardTimeline, "timeline");
    check.RequireAsset(&Role::JumpTimeline, "timeline");
    check.RequireAsset(&Role::FallTimeline, "timeline");
    check.RequireAsset(&RoleResource::Res, "template");
}

void CheckPairs(Checker& check) {
    check.RequirePairs(&BossSkill::Stage1SkillPool, &BossSkill::Stage1SkillWeight);
    check.RequirePairs(&BossSkill::Stage2SkillPool, &BossSkill::Stage2SkillWeight);
    check.RequirePairs(&BossSkill::Stage3SkillPool, &BossSkill::Stage3SkillWeight);
    check.RequirePairs(&BossSkill::Stage4SkillPool, &BossSkill::Stage4SkillWeight);
    check.RequirePairs(&GodWish::PrepositionGroups, &GodWish::PrepositionCounts);
    check.RequirePairs(&LevelRoom::MonsterGenGroups, &LevelRoom::MonsterGroupRandomWeight);
    check.RequirePairs(&MonsterGroup::FirstWaveMonsters, &MonsterGroup::FirstWaveMonsterNum);
    check.RequirePairs(&MonsterGroup::FirstWaveMonsters, &MonsterGroup::FirstWaveEliteStatus);
    check.RequirePairs(&MonsterGroup::SecondWaveMonsters, &MonsterGroup::SecondWaveMonsterNum);
    check.RequirePairs(&MonsterGroup::SecondWaveMonsters, &MonsterGroup::SecondWaveEliteStatus);
    check.RequirePairs(&MonsterGroup::ThirdWaveMonsters, &MonsterGroup::ThirdWaveMonsterNum);
    check.RequirePairs(&MonsterGroup::ThirdWaveMonsters, &MonsterGroup::ThirdWaveEliteStatus);
    check.RequirePairs(&MonsterGroup::FourthWaveMonsters, &MonsterGroup::FourthWaveMonsterNum);
    check.RequirePairs(&MonsterGroup::FourthWaveMonsters, &MonsterGroup::FourthWaveEliteStatus);
    check.RequirePairs(&MonsterGroup::FifthWaveMonsters, &MonsterGroup::FifthWaveMonsterNum);
    check.RequirePairs(&MonsterGroup::FifthWaveMonsters, &MonsterGroup::FifthWaveEliteStatus);
    check.RequirePairs(&MonsterGroup::SixthWaveMonsters, &MonsterGroup::SixthWaveMonsterNum);
    check.RequirePairs(&MonsterGroup::SixthWaveMonsters, &MonsterGroup::SixthWaveEliteStatus);
    check.RequirePairs(&RoleLevelProperty::Rewards, &RoleLevelProperty::NumOfReward);
}

void CheckLetters(Checker& check) {
    ForEachTable(check.Table(), [&]<class Row>(std::string_view, const std::vector<Row>& rows) {
        Ashvane::Engine::ForEachMember<Row>([&]<class M>(std::string_view, M Row::* column) {
            if constexpr (std::same_as<M, std::string_view>) {
                for (const Row& row : rows) check.RequireLetters(row, column);
            }
        });
    });
}

}  // namespace

void CheckReferences(Checker& check) {
    CheckKeys(check);
    CheckNumbers(check);
    CheckAddresses(check);
    CheckLetters(check);
    ForEachShownColumn([&](auto column) { check.RequireTranslation(column); });
    CheckPairs(check);
}
