/*
 * Kills monsters by sending them a huge hit through the damage system instead of removing them
 * directly. Each command first asks the input system whether the player may act, then passes its
 * targets to Strike, which names the hero as the creator of the damage.
 */
#include "levels/LevelRoomMonsterDebugger.h"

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

// ApplyDamage wants a damage maker, and a command has none of its own. This one is kept per world,
// may always strike and ignores the result.
class GmDamageMaker : public Engine::Tracked, public IDamageMaker {
public:
    int Layer() const override { return LayerDefine::Default().Index; }
    bool CanMakeDamage() const override { return true; }
    void MadeDamage(const DamageResult&) override {}
};

namespace {

void Strike(MonsterActor& monster) {
    constexpr float Overwhelming = 9999;
    DamageInfo info;
    info.DamageCreator = Hero();
    info.DamageType = DamageType::NormalAttack;
    info.DamageTag = DamageTag::All;
    info.PowerToPlayer = 0;
    info.Damage = Overwhelming;
    SystemController::DamageSystem->ApplyDamage(Engine::PerWorld<GmDamageMaker>(), monster, info);
}

bool CanPlayerAct() { return SystemController::InputSystem->GetPlayerControlState(); }

}  // namespace

int LevelRoomMonsterDebugger::CompareMonsterByDistance(const Actor& left, const Actor& right) {
    return SystemController::LocalPlayerSystem->CompareByDistance(left.Position(), right.Position());
}

void LevelRoomMonsterDebugger::KillSingleMonster() {
    MonsterSpawnSystem& spawned = *SystemController::MonsterSpawnSystem;
    if (!CanPlayerAct()) return;
    // The comparison gives 1 for the farther monster, so the nearest one comes to the front.
    spawned.SortMonsters(&CompareMonsterByDistance);
    if (!spawned.AllMonsters().empty()) Strike(*spawned.AllMonsters().front());
}

void LevelRoomMonsterDebugger::KillAllMonster() {
    if (!CanPlayerAct()) return;
    const auto monsters = SystemController::MonsterSpawnSystem->AllMonsters();  // a copy: a death changes the list
    for (const auto& monster : monsters) {
        // An earlier strike may have taken this monster away, so each reference is tested at its
        // turn.
        if (monster) Strike(*monster);
    }
}

}  // namespace Ashvane
