#include "levels/GameLevelRewardGenerator.h"

#include <algorithm>
#include <array>
#include <charconv>

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/helpers/RandomUtility.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "levels/GameLevelProcessHandler.h"
#include "levels/GameLevelSystem.h"
#include "levels/GameLevelSystemDefine.h"
#include "levels/objects/BlasphemyFlagstone.h"
#include "levels/objects/GameLevelEntrance.h"
#include "levels/run/GameDataHandleSystem.h"

namespace Ashvane {

namespace {

using Tables::GodType;
using Tables::PropCategory;
using Tables::PropType;

int Number(std::string_view text) {
    int number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

LevelReward FlagstoneOf(GodType god) {
    if (GameLevelRoom* const room = CurrentRoom()) room->GeneratedGods.push_back(god);
    const Tables::Flagstone* const stone = Table().FlagstoneByGodType.Find(god);
    if (stone == nullptr) return {};
    return {Table().PropByType.Find(PropType::BlasphemyFlagstone), stone->ID};
}

// None when the reward is no stone, or when the tables don't have the stone.
const Tables::Flagstone* StoneOf(const LevelReward& reward) {
    const bool isStone = reward.IsValid() && reward.RewardProp->Type == PropType::BlasphemyFlagstone;
    return isStone ? Table().FlagstoneByID.Find(reward.SecondaryID) : nullptr;
}

// An address from the reward's row. Stones have their own rows. Empty without such an address.
std::string_view PathOf(const LevelReward& reward, std::string_view Tables::Prop::* ofProp,
                        std::string_view Tables::Flagstone::* ofStone) {
    if (const Tables::Flagstone* const stone = StoneOf(reward)) return stone->*ofStone;
    return reward.IsValid() ? reward.RewardProp->*ofProp : std::string_view();
}

// Whether the hero has a wish whose level can still rise.
bool IsIntensifyUseful() {
    const PlayerActor* const hero = Hero();
    return hero == nullptr || std::ranges::any_of(hero->GodWish().GetOwned(), [](const auto& wish) {
               const Tables::GodWish& row = wish->Configuration();
               return row.Category == Tables::WishCategory::God && row.GodType != GodType::Hermes &&
                      wish->Level() < int(row.LevelList.size());
           });
}

}  // namespace

GameLevelRewardGenerator::GameLevelRewardGenerator() {
    constexpr std::string_view Comma = "，";
    for (const std::string_view section : Table().GetKeyValue_Global().HammerDropLevelSection) {
        const std::size_t comma = section.find(Comma);
        if (comma == section.npos) continue;
        m_HammerDropSection.push_back({Number(section.substr(0, comma)), Number(section.substr(comma + Comma.size()))});
    }
}

// Meta rewards outlast the run. The lower their share is compared with the chapter's target, the likelier the next
// rooms have some.
std::optional<PropCategory> GameLevelRewardGenerator::GetRewardPropCategory(int chapterId) {
    auto& level = SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    if (!level || level->TotalPassedRooms == -1) return PropCategory::InGame;
    const float target = Table().ChapterByID.At(chapterId).TargetMetaRewardsRatio;
    const float share = float(level->MetaRewardAcquiredTimes) / float(level->TotalPassedRooms + 1);
    const float chance = target + (target - share) * 10;
    if (chance < 0 || (chance < 1 && chance < Engine::Random::Float(0, 1))) return PropCategory::InGame;
    level->MetaRewardAcquiredTimes++;
    return PropCategory::Meta;
}

bool GameLevelRewardGenerator::IsHammerDue() const {
    if (m_HammerDropSection.empty()) return false;
    const auto [min, max] = m_HammerDropSection.front();
    const int level = SystemController::GameLevelSystem->CurLevelIndex;
    const auto remould = SystemController::DataTableSystem->GetAvailableRemouldAbility();
    return level >= min && level <= max && remould && !remould->empty();
}

std::vector<PropType> GameLevelRewardGenerator::Candidates(PropCategory category, const Tables::LevelRoom& room,
                                                           bool isAnyGodThere) const {
    if (category != PropCategory::InGame) return room.MetaRewards;
    std::vector<PropType> candidates = room.InGameRewards;
    if (!isAnyGodThere) std::erase(candidates, PropType::BlasphemyFlagstone);
    if (!IsHammerDue()) std::erase(candidates, PropType::RemouldHammer);
    if (!IsIntensifyUseful()) std::erase(candidates, PropType::IntensifyGuava);
    return candidates;
}

LevelReward GameLevelRewardGenerator::GetRewardRandomlyByCategory(PropCategory rewardPropCategory,
                                                                  const Tables::LevelRoom& room,
                                                                  const std::optional<LevelReward>& exceptReward) {
    const GodType god = SystemController::GameDataHandleSystem->GodWish.GetGodType();
    const bool isGods =
        room.LevelType == Tables::LevelType::Transition || room.LevelType == Tables::LevelType::Challenge;
    if (god != GodType::None && isGods) return FlagstoneOf(god);

    std::vector<PropType> candidates = Candidates(rewardPropCategory, room, god != GodType::None);
    if (candidates.size() > 1) {
        if (exceptReward && exceptReward->IsValid() && exceptReward->SecondaryID == 0) {
            std::erase(candidates, exceptReward->RewardProp->Type);
        }
        const GameLevelRoom* const current = CurrentRoom();
        for (const auto& exit :
             current != nullptr ? current->FollowUpLevelEntrances : std::vector<Engine::Ref<GameLevelEntrance>>()) {
            const Tables::Prop* const prop = exit ? exit->RelatedRewardData.RewardProp : nullptr;
            if (prop == nullptr || GameLevelProcessHandler::IsRewardRepeatable(*prop)) continue;
            const auto same = std::ranges::find(candidates, prop->Type);
            if (same != candidates.end()) candidates.erase(same);
        }
    }
    if (candidates.empty()) return {};
    PropType chosen = candidates.front();
    if (candidates.size() > 1) {
        std::vector<RandomWeightObject> weights;
        for (const PropType type : candidates)
            weights.push_back({int(type), GetPropRandomWeight(rewardPropCategory, type)});
        const RandomWeightObject* const drawn = RandomUtility::WeightRandom(weights);
        if (drawn == nullptr) return {};
        chosen = PropType(drawn->ID);
    }
    if (chosen == PropType::BlasphemyFlagstone) return FlagstoneOf(god);
    return {Table().PropByType.Find(chosen), 0};
}

// Draws again while the draw brings the same reward.
LevelReward GameLevelRewardGenerator::GetOtherReward(const LevelReward& shown, const Tables::LevelRoom& room) {
    constexpr int MostDraws = 50;
    GameLevelRoom* const current = CurrentRoom();
    if (current == nullptr || !shown.IsValid()) return {};
    const std::vector<GodType> gods = current->GeneratedGods;
    LevelReward drawn;
    for (int draw = 0; draw < MostDraws && (!drawn.IsValid() || drawn == shown); draw++) {
        drawn = GetRewardRandomlyByCategory(shown.RewardProp->Category, room, shown);
        current->GeneratedGods = gods;  // an exit doesn't show this draw, so its god isn't taken
    }
    return drawn == shown ? LevelReward() : drawn;
}

float GameLevelRewardGenerator::GetPropRandomWeight(PropCategory propCategory, PropType propType) {
    namespace Index = GameLevelSystemDefine::Reward::RandomWeightIndex;
    constexpr std::array Places{Index::BlasphemyFlagstone, Index::BuildingMaterial, Index::IntensifyGuava,
                                Index::Hammer, Index::StoneHeart};  // indexed by the type minus 1
    const int type = int(propType);
    if (type < 1 || type > int(Places.size())) return 0;
    const Tables::Global& global = Table().GetKeyValue_Global();
    const auto& weights =
        propCategory == PropCategory::Meta ? global.MetaRewardRandomWeight : global.InGameRewardRandomWeight;
    return weights.at(std::size_t(Places[std::size_t(type - 1)])) * 100;
}

void GameLevelRewardGenerator::OnHammerDrop() {
    if (!m_HammerDropSection.empty()) m_HammerDropSection.pop_front();
}

void GameLevelRewardGenerator::GenerateRewardObject(const LevelReward& rewardData, Engine::Vector3 genPos) {
    GameLevelRoom* const room = CurrentRoom();
    if (room == nullptr) return;
    const Tables::Flagstone* const stone = StoneOf(rewardData);
    if (stone != nullptr) room->GeneratedGods.push_back(stone->GodType);
    const std::string address(PathOf(rewardData, &Tables::Prop::DropResPath, &Tables::Flagstone::DropResPath));
    if (address.empty()) return room->OnRoomRewardAcquired();

    const auto arrived = [genPos, room, address,
                          god = stone != nullptr ? stone->GodType : GodType::None](Engine::SceneObject* object) {
        if (object == nullptr) return room->OnRoomRewardAcquired();
        Engine::Transform& transform = object->GetTransform();
        transform.SetPosition({genPos.x, transform.Position().y, genPos.z});
        transform.SetRotation(Engine::AngleAxis(Table().GetKeyValue_Global().FlagstoneDropAngle, {0, 1, 0}));
        if (god != GodType::None) {
            auto* flagstone = object->Get<BlasphemyFlagstone>();
            (flagstone != nullptr ? *flagstone : object->Add<BlasphemyFlagstone>()).SetGod(god);
        }
        auto* const reward = object->Get<InteractiveObject>();
        if (reward != nullptr && reward->Collider() != nullptr) return;
        Engine::Log::Write(Engine::LogLevel::Error, Engine::Assets::FileOf(address) +
                                                        ": the hero can't take this reward, so it counts as taken");
        room->OnRoomRewardAcquired();
    };
    AddressableUtility::GetGameObject(address, Engine::BindClosure(*room, arrived));
}

std::string GameLevelRewardGenerator::GetRewardTipsRes(const LevelReward& reward) {
    return std::string(PathOf(reward, &Tables::Prop::RewardTipsResPath, &Tables::Flagstone::RewardTipsResPath));
}

void GameLevelRewardGenerator::Reset() {
    if (auto& level = SystemController::ArchiveSystem->GetNowUserArchive().LevelData)
        level->MetaRewardAcquiredTimes = 0;
}

}  // namespace Ashvane
