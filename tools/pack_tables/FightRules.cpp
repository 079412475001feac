#include <map>
#include <set>

#include "Checker.h"
#include "Rules.h"

using namespace Tables;

namespace {

// Skills, buffs, wishes and dashes run the ability with their own id, so these ids must not overlap.
void CheckAbilities(Checker& check) {
    std::set<int> taken;
    const auto checkAll = [&](const auto& rows, auto number) {
        for (const auto& row : rows) {
            const int id = row.*number;
            check.Require(taken.insert(id).second, row, number, fmt::format("another ability has the number {}", id));
            check.RequireAsset(row, number, std::to_string(id), "Ability_");
        }
    };
    checkAll(check.Table().Skill, &Skill::ID);
    checkAll(check.Table().Buff, &Buff::ID);
    checkAll(check.Table().GodWish, &GodWish::ID);
    checkAll(check.Table().Role, &Role::DashAbilityID);
}

std::map<int, int> KindsOfThemes(const Checker& check) {
    std::map<int, int> kinds;
    for (const Monster& monster : check.Table().Monster) {
        const bool appears = monster.Category == MonsterCategory::Normal && check.IsVisited(monster.ThemeID);
        if (appears) ++kinds[monster.ThemeID];
    }
    return kinds;
}

void CheckWaves(Checker& check) {
    const std::map<int, int> kinds = KindsOfThemes(check);
    for (const MonsterGenAlgorithm& row : check.Table().MonsterGenAlgorithm) {
        for (int waves = row.MinMonsterWaveNum; waves <= row.MaxMonsterWaveNum; ++waves) {
            const MonsterWaveRatio* const ratio = check.Table().MonsterWaveRatioByWaveCount.Find(waves);
            check.Require(ratio != nullptr && int(ratio->RatioDistribution.size()) >= waves, row,
                          &MonsterGenAlgorithm::MaxMonsterWaveNum,
                          fmt::format("there is no ratio for {} waves", waves));
        }
        check.Require(row.MinCommonMonsterTypeNum >= 1, row, &MonsterGenAlgorithm::MinCommonMonsterTypeNum,
                      "a wave may be empty");
        check.Require(row.MaxActiveEnemy >= 1, row, &MonsterGenAlgorithm::MaxActiveEnemy, "a wave may never appear");
        check.Require(row.ActiveEnemyBase >= 1, row, &MonsterGenAlgorithm::ActiveEnemyBase, "a wave may never appear");
        check.Require(row.EliteCoefficient >= float(row.MaxMonsterWaveNum), row, &MonsterGenAlgorithm::EliteCoefficient,
                      "late waves lose their elites: it must reach the number of waves");
        for (const auto& [theme, count] : kinds) {
            check.Require(count > row.MaxEliteTypeNum, row, &MonsterGenAlgorithm::MaxEliteTypeNum,
                          fmt::format("theme {} has too few kinds of monsters: {}", theme, count));
        }
    }
    for (const Chapter& chapter : check.Table().Chapter) {
        for (const int theme : chapter.Themes) {
            check.Require(kinds.contains(theme), chapter, &Chapter::Themes,
                          fmt::format("theme {} has no monsters", theme));
        }
    }
}

void CheckMonsters(Checker& check) {
    for (const Monster& monster : check.Table().Monster) {
        const std::string tooSmall = "must be more than 0";
        check.Require(monster.Category != MonsterCategory::None, monster, &Monster::Category,
                      "without one it never appears");
        check.Require(monster.Category != MonsterCategory::Normal || monster.Type != MonsterType::None, monster,
                      &Monster::Type, "without one it has no spawn points");
        check.Require(monster.Category != MonsterCategory::Normal || check.IsVisited(monster.ThemeID), monster,
                      &Monster::ThemeID, "no chapter has this theme");
        check.Require(monster.MaxAlive > 0, monster, &Monster::MaxAlive, tooSmall);
        check.Require(monster.DifficultyRating > 0, monster, &Monster::DifficultyRating, tooSmall);
        check.Require(monster.EliteDifficultyRating > 0, monster, &Monster::EliteDifficultyRating, tooSmall);
        check.Require(monster.NormalHP > 0, monster, &Monster::NormalHP, tooSmall);
        check.Require(monster.Speed > 0, monster, &Monster::Speed, tooSmall);
        check.Require(!monster.Skills.empty(), monster, &Monster::Skills, "a monster needs a skill");
        if (monster.Category != MonsterCategory::Boss) continue;
        for (const auto distance : {&BossSkill::Stage1Distance, &BossSkill::Stage2Distance, &BossSkill::Stage3Distance,
                                    &BossSkill::Stage4Distance}) {
            const bool isReady = std::ranges::any_of(check.Table().BossSkill, [&](const BossSkill& band) {
                return band.BossID == monster.ID && band.*distance == 0;
            });
            check.Require(isReady, monster, &Monster::ID, "BossSkill gives him nothing to do close by in some stage");
        }
    }
}

}  // namespace

void CheckFights(Checker& check) {
    CheckAbilities(check);
    CheckWaves(check);
    CheckMonsters(check);
}
