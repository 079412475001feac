/*
 * Builds one analytics message for each stage of a room and hands it to the `BISystem`.
 * `LevelInfo` fills the fields that all events share, and each sender adds its own time, lost
 * health, monsters or rewards. `SendDataWhenEnterRoom` has to come first, because it stores the
 * number of lives from which `AddLostHealth` counts. The wishes gathered by `RecordWishChoice` go
 * out only when the hero leaves.
 */
#include <algorithm>
#include <array>
#include <span>

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/helpers/DateTimeUtility.h"
#include "core/systems/SystemController.h"
#include "kit/bridge/BISystem.h"
#include "kit/protocol/schema/ashvane_bi.pb.h"
#include "levels/BIUtility.h"
#include "levels/GameLevelRoom.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/GameLevelEntrance.h"

// The analytics events of `GameLevelRoom`.
namespace Ashvane {

namespace {

using LevelInfoMessage = Halvexkit::Network::API::Protocol::BiEventAshvane_LevelInfo;
using Event = Halvexkit::Network::API::Protocol::BiEventAshvane;

// Gives 0 without a hero, so events can be sent even then. Fractions are cut off: 57.9 becomes 57.
int HeroValue(AttributeType type) {
    const PlayerActor* const hero = Hero();
    return hero != nullptr ? int(hero->Attribute().GetValue(type)) : 0;
}

std::uint64_t Now() { return std::uint64_t(DateTimeUtility::GetTimeStampMilliseconds()); }

void Send(const LevelInfoMessage& info) { SystemController::BISystem->SendLevelEvent(info); }

// Fills numbered fields of the message. Numbers beyond the last field are dropped.
template <class Numbers, std::size_t Count>
void Fill(LevelInfoMessage& info, const Numbers& numbers,
          const std::array<void (LevelInfoMessage::*)(std::uint32_t), Count>& fields) {
    // Calls the setters in the order of the array. With fewer numbers than fields, the remaining
    // fields stay unset.
    std::size_t i = 0;
    for (const int number : numbers) {
        if (i == Count) return;
        (info.*fields[i++])(std::uint32_t(number));
    }
}

template <class Numbers> void FillMonsters(LevelInfoMessage& info, const Numbers& monsters) {
    Fill(info, monsters,
         std::array{&LevelInfoMessage::set_monster_id_1, &LevelInfoMessage::set_monster_id_2,
                    &LevelInfoMessage::set_monster_id_3, &LevelInfoMessage::set_monster_id_4});
}

// Keeps the order of first appearance, which decides what `Fill` sends when there are too many
// ids. Example: {3, 5} and {5, 7, 7} give {3, 5, 7}.
void AddNew(std::vector<int>& ids, std::span<const int> more) {
    for (const int id : more) {
        if (std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
    }
}

}  // namespace

// May be called several times in a room. Offers of {1, 2, 3} and then {2, 4, 5} leave {1, 2, 3, 4,
// 5} in `GeneratedAbilities`.
void GameLevelRoom::RecordWishChoice(std::span<const int> offered, int chosen) {
    AddNew(GeneratedAbilities, offered);
    AddNew(ChosenAbilities, std::span(&chosen, 1));
}

// The type comes as an int because the header only declares the message class and doesn't know the
// enum. Times, lost health and monsters are left to the caller.
LevelInfoMessage GameLevelRoom::LevelInfo(int levelEventType) const {
    const PlayerActor* const hero = Hero();
    LevelInfoMessage info;
    info.set_level_event_type(Event::LevelEventType(levelEventType));
    info.set_level_id(std::uint32_t(LevelData->ID));
    info.set_level_count(std::uint32_t(SystemController::GameLevelSystem->CurLevelIndex));
    info.set_current_hp(std::uint32_t(HeroValue(AttributeType::CurrentHealth)));
    info.set_max_hp(std::uint32_t(HeroValue(AttributeType::MaxHealth)));
    info.set_character_id(hero != nullptr ? std::uint32_t(hero->RoleID()) : 0);
    info.set_difficulty_count(std::uint32_t(m_MonsterGenData.TotalDifficultyScore));
    info.set_buff_info(BIUtility::GetPlayerGodWishes());
    return info;
}

// The health that the hero has lost since entering the room. Each used life counts as the full health.
void GameLevelRoom::AddLostHealth(LevelInfoMessage& info) const {
    // Example: a hero with a maximum of 100 entered with 2 lives and now has 30 health and 1 life.
    // That gives 100 - 30 + 100 * (2 - 1) = 170.
    const int max = HeroValue(AttributeType::MaxHealth), lives = HeroValue(AttributeType::LeftReliveCount);
    const int lost = max - HeroValue(AttributeType::CurrentHealth) + max * (m_ReliveTimeWhenEnterRoom - lives);
    info.set_delta_hp(std::uint32_t(lost));
}

void GameLevelRoom::SendDataWhenEnterRoom() {
    // Has to be stored before any event that calls `AddLostHealth`; otherwise the lives would be
    // compared with 0.
    m_ReliveTimeWhenEnterRoom = HeroValue(AttributeType::LeftReliveCount);
    LevelInfoMessage info = LevelInfo(Event::LEVEL_EVENT_ENTER);
    info.set_enter_level_time(Now());
    std::vector<int> monsters;
    // Lists the monsters that are planned, as none may have appeared yet. The later events send
    // `m_GeneratedMonster`, those that did appear.
    if (const Tables::MonsterGroup* const group = m_MonsterGenData.TemplateData) {
        // Goes from the first wave to the last, so the four fields hold the monsters that come
        // earliest.
        for (const auto* wave : {&group->FirstWaveMonsters, &group->SecondWaveMonsters, &group->ThirdWaveMonsters,
                                 &group->FourthWaveMonsters, &group->FifthWaveMonsters, &group->SixthWaveMonsters}) {
            AddNew(monsters, *wave);
        }
        // Left in, it would take one of the four fields from a real monster.
        std::erase(monsters, 0);  // 0 stands for an empty wave
    } else {
        // Elites go first, so they get a field even when the common monsters don't all fit.
        AddNew(monsters, m_MonsterGenData.ElitePool);
        AddNew(monsters, m_MonsterGenData.CommonPool);
    }
    FillMonsters(info, monsters);
    Send(info);
}

void GameLevelRoom::SendDataWhenRoomSuccess() const {
    LevelInfoMessage info = LevelInfo(Event::LEVEL_EVENT_SUCCESS);
    info.set_success_time(Now());
    AddLostHealth(info);
    FillMonsters(info, m_GeneratedMonster);
    Send(info);
}

// Carries the same data as the success event and differs only in its type.
void GameLevelRoom::SendDataWhenComplete() const {
    LevelInfoMessage info = LevelInfo(Event::LEVEL_EVENT_MISSION_COMPLETE);
    info.set_success_time(Now());
    AddLostHealth(info);
    FillMonsters(info, m_GeneratedMonster);
    Send(info);
}

void GameLevelRoom::SendDataWhenPlayerDie() const {
    LevelInfoMessage info = LevelInfo(Event::LEVEL_EVENT_DEATH);
    info.set_death_time(Now());
    AddLostHealth(info);
    FillMonsters(info, m_GeneratedMonster);
    Send(info);
}

// Unlike the other endings, this event has neither a time nor monsters.
void GameLevelRoom::SendDataWhenFailed() const {
    LevelInfoMessage info = LevelInfo(Event::LEVEL_EVENT_MISSION_FAIL);
    AddLostHealth(info);
    Send(info);
}

void GameLevelRoom::SendDataWhenLeave(const LevelReward& reward) const {
    // The home room sends no event on entering either.
    if (LevelData->LevelType == Tables::LevelType::Home) return;
    // An exit without a reward is sent as 0 rather than left out. This keeps the numbering: three
    // exits, the second one empty, give for example {12, 0, 31}.
    const auto idOf = [](const LevelReward& given) { return given.IsValid() ? given.RewardProp->ID : 0; };
    LevelInfoMessage info = LevelInfo(Event::LEVEL_EVENT_LEAVE);
    info.set_leave_level_time(Now());
    info.set_choice_rune_id(std::uint32_t(idOf(reward)));
    info.set_choice_rune_sub_id(std::uint32_t(reward.SecondaryID));
    // Both lists grow together, so `rune_id_2` and `rune_sub_id_2` describe the same exit.
    std::vector<int> rewards, seconds;
    for (const Engine::Ref<GameLevelEntrance>& exit : FollowUpLevelEntrances) {
        rewards.push_back(idOf(exit->RelatedRewardData));
        seconds.push_back(exit->RelatedRewardData.SecondaryID);
    }
    Fill(info, rewards,
         std::array{&LevelInfoMessage::set_rune_id_1, &LevelInfoMessage::set_rune_id_2,
                    &LevelInfoMessage::set_rune_id_3, &LevelInfoMessage::set_rune_id_4});
    Fill(info, seconds,
         std::array{&LevelInfoMessage::set_rune_sub_id_1, &LevelInfoMessage::set_rune_sub_id_2,
                    &LevelInfoMessage::set_rune_sub_id_3, &LevelInfoMessage::set_rune_sub_id_4});
    // Only the first six offered wishes and the first two chosen ones fit into the message.
    Fill(info, GeneratedAbilities,
         std::array{&LevelInfoMessage::set_buff_id_1, &LevelInfoMessage::set_buff_id_2,
                    &LevelInfoMessage::set_buff_id_3, &LevelInfoMessage::set_buff_id_4,
                    &LevelInfoMessage::set_buff_id_5, &LevelInfoMessage::set_buff_id_6});
    Fill(info, ChosenAbilities,
         std::array{&LevelInfoMessage::set_choice_buff_id_1, &LevelInfoMessage::set_choice_buff_id_2});
    Send(info);
}

}  // namespace Ashvane
