#include "levels/run/MonsterGenDataHandler.h"

#include <algorithm>
#include <array>
#include <climits>
#include <cmath>
#include <numbers>

#include "core/helpers/CfgTableDataChecker.h"
#include "core/helpers/RandomUtility.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "levels/GameLevelSystem.h"
#include "levels/run/DrawSome.h"

namespace Ashvane {

int MonsterGenDataHandler::GetMonsterGenTemplate(int levelRoomID) const {
    const Tables::LevelRoom* const room = Table().LevelRoomByID.Find(levelRoomID);
    if (room == nullptr) return -1;
    std::vector<RandomWeightObject> groups;
    for (std::size_t i = 0; i < std::min(room->MonsterGenGroups.size(), room->MonsterGroupRandomWeight.size()); i++) {
        groups.push_back({room->MonsterGenGroups[i], float(room->MonsterGroupRandomWeight[i])});
    }
    const RandomWeightObject* const drawn = RandomUtility::WeightRandom(groups);
    return drawn != nullptr ? drawn->ID : -1;
}

const Tables::MonsterGenAlgorithm* MonsterGenDataHandler::GetMonsterGenAlgorithm(const Tables::LevelRoom* room) const {
    if (room != nullptr && room->MonsterGenAlgorithmID > 0) {
        return Table().MonsterGenAlgorithmByID.Find(room->MonsterGenAlgorithmID);
    }
    const Tables::Chapter* const chapter = Table().ChapterByID.Find(SystemController::GameLevelSystem->CurChapterID);
    return chapter != nullptr ? Table().MonsterGenAlgorithmByID.Find(chapter->MonsterGenAlgorithmID) : nullptr;
}

std::vector<MonsterGroupGen> MonsterGenDataHandler::GetWaveDataFromTemplate(const Tables::MonsterGroup* group,
                                                                            int waveIndex) const {
    using Group = Tables::MonsterGroup;
    struct Lists {
        std::vector<int> Group::*Monsters, Group::*Num, Group::*EliteStatus;
    };
    static constexpr std::array<Lists, 6> Waves{{
        {&Group::FirstWaveMonsters, &Group::FirstWaveMonsterNum, &Group::FirstWaveEliteStatus},
        {&Group::SecondWaveMonsters, &Group::SecondWaveMonsterNum, &Group::SecondWaveEliteStatus},
        {&Group::ThirdWaveMonsters, &Group::ThirdWaveMonsterNum, &Group::ThirdWaveEliteStatus},
        {&Group::FourthWaveMonsters, &Group::FourthWaveMonsterNum, &Group::FourthWaveEliteStatus},
        {&Group::FifthWaveMonsters, &Group::FifthWaveMonsterNum, &Group::FifthWaveEliteStatus},
        {&Group::SixthWaveMonsters, &Group::SixthWaveMonsterNum, &Group::SixthWaveEliteStatus},
    }};
    if (group == nullptr || waveIndex < 1 || waveIndex > int(Waves.size())) return {};
    const Lists& wave = Waves[std::size_t(waveIndex - 1)];
    const auto &monsters = group->*wave.Monsters, &num = group->*wave.Num, &elite = group->*wave.EliteStatus;
    if (!CfgTableDataChecker::IsIntListValid(monsters) || !CfgTableDataChecker::IsIntListValid(num)) return {};
    std::vector<MonsterGroupGen> groups;
    for (std::size_t i = 0; i < std::min(monsters.size(), num.size()); i++) {
        groups.push_back({monsters[i], i < elite.size() && elite[i] == 1, num[i]});
    }
    return groups;
}

std::vector<int> MonsterGenDataHandler::GetMonstersRandomly(int num, std::span<const int> besides) const {
    const GameLevelRoom* const room = CurrentRoom();
    if (room == nullptr || room->LevelData == nullptr) return {};
    std::vector<int> candidates;
    for (const Tables::Monster& monster : Table().Monster) {
        const bool isTaken = std::ranges::find(besides, monster.ID) != besides.end();
        if (monster.Category == Tables::MonsterCategory::Normal && monster.ThemeID == room->LevelData->ThemeID &&
            !isTaken) {
            candidates.push_back(monster.ID);
        }
    }
    return DrawSome(std::move(candidates), num);
}

// Box-Muller: a normally distributed number.
float MonsterGenDataHandler::RandomGaussian(float averageValue, float standardDeviation) {
    const double u1 = 1.0 - double(NextDouble()), u2 = NextDouble();
    const double standard = std::sqrt(-2 * std::log(u1)) * std::sin(2 * std::numbers::pi * u2);
    return averageValue + float(standard) * standardDeviation;
}

float MonsterGenDataHandler::AverageRandom(float min, float max) {
    constexpr float Steps = 10'000;
    if (m_GaussianRandom == nullptr) {
        m_GaussianRandom = std::make_unique<Engine::SeededRandom>(std::uint64_t(Engine::Random::Int(0, INT_MAX)));
    }
    const int first = int(min * Steps), count = int(max * Steps) - first;
    const int drawn = std::min(int(m_GaussianRandom->Next() * count), count - 1);  // `Next` can return 1
    return float(first + std::max(drawn, 0)) / Steps;
}

}  // namespace Ashvane
