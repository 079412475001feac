#include "levels/LevelRoomMonsterDebugger.h"

#include <algorithm>

#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "battle/InputSystem.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "combat/DamageSystem.h"
#include "combat/damage/DamageInfo.h"
#include "combat/damage/IDamageMaker.h"
#include "core/helpers/LayerDefine.h"
#include "core/systems/SystemController.h"
#include "engine/base/PerWorld.h"

namespace Ashvane {

namespace {

class GM : public Engine::Tracked, public IDamageMaker {
public:
    int Layer() const override { return LayerDefine::Default().Index; }
    bool CanMakeDamage() const override { return true; }
    void MadeDamage(const DamageResult&) override {}
};

void Strike(MonsterActor& monster) {
    constexpr float Overwhelming = 9999;
    DamageInfo info;
    info.DamageCreator = SystemController::LocalPlayerSystem->GetPlayerRole();
    info.DamageType = DamageType::NormalAttack;
    info.DamageTag = DamageTag::All;
    info.PowerToPlayer = 0;
    info.Damage = Overwhelming;
    SystemController::DamageSystem->ApplyDamage(Engine::PerWorld<GM>(), monster, info);
}

// The nearest first.
std::vector<Engine::Ref<MonsterActor>> Targets() {
    if (!SystemController::InputSystem->GetPlayerControlState()) return {};
    std::vector<Engine::Ref<MonsterActor>> monsters = SystemController::MonsterSpawnSystem->AllMonsters();
    std::erase_if(monsters, [](const auto& monster) { return !monster; });
    std::ranges::stable_sort(monsters, [](const auto& left, const auto& right) {
        return LevelRoomMonsterDebugger::CompareMonsterByDistance(*left, *right) < 0;
    });
    return monsters;
}

}  // namespace

int LevelRoomMonsterDebugger::CompareMonsterByDistance(const Actor& left, const Actor& right) {
    const PlayerActor* const hero = SystemController::LocalPlayerSystem->GetPlayerRole();
    if (hero == nullptr) return 0;
    const float toLeft = Distance(left.Position(), hero->Position()),
                toRight = Distance(right.Position(), hero->Position());
    return toLeft > toRight ? 1 : toLeft < toRight ? -1 : 0;
}

void LevelRoomMonsterDebugger::KillSingleMonster() {
    const auto monsters = Targets();
    if (!monsters.empty()) Strike(*monsters.front());
}

void LevelRoomMonsterDebugger::KillAllMonster() {
    for (const auto& monster : Targets()) {
        if (monster) Strike(*monster);
    }
}

}  // namespace Ashvane
