/*
 * Creates monsters over several frames, lists them and removes them after their death. Spawn holds
 * a copy of m_Expectation while the object loads: the copies count as expected monsters, and
 * ClearAllMonster voids them by replacing the shared pointer. A finished monster joins
 * m_AllMonsters and reports its death in two steps, OnMonsterDeadBegin for the slow motion and
 * OnMonsterDeadEnd for the removal.
 */
#include "battle/MonsterSpawnSystem.h"

#include <algorithm>
#include <utility>

#include "actors/AnimatorDirector.h"
#include "actors/MonsterActor.h"
#include "battle/GameEvents.h"
#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableUtility.h"
#include "core/helpers/MathematicUtility.h"
#include "core/systems/SystemController.h"
#include "core/time/TimeScaleSystem.h"
#include "data/DataTableSystem.h"
#include "engine/animation/Animator.h"
#include "engine/animation/StateMachine.h"
#include "engine/loop/Time.h"
#include "kit/bridge/BISystem.h"
#include "levels/GameLevelSystem.h"

namespace Ashvane {

void MonsterSpawnSystem::Start() {
    m_ComboKills.ChoiceComboKillInfo();
    AddressableUtility::LoadObject(AddressDefine::ComboKillCurve, Engine::Bind<&MonsterSpawnSystem::KeepCurves>(*this));
    SystemBase::Start();
}

int MonsterSpawnSystem::ExpectMonsterCount() const {
    const auto lives = [](const auto& monster) { return monster && monster->IsAlive(); };
    // The member itself is one use, and each further copy stands for one announced monster. With
    // two pending spawns and four living monsters this is 3 - 1 + 4 = 6. Dying monsters don't
    // count.
    return int(m_Expectation.use_count()) - 1 + int(std::ranges::count_if(m_AllMonsters, lives));
}

std::vector<MonsterActor*> MonsterSpawnSystem::GetCharacterByRadius(Engine::Vector3 position, float radius) const {
    std::vector<MonsterActor*> found;
    for (const auto& monster : m_AllMonsters) {
        // Dying monsters are found too, since they stay in the list.
        if (monster && MathematicUtility::GroundDistance(monster->Position(), position) <= radius) {
            found.push_back(monster.Get());
        }
    }
    return found;
}

void MonsterSpawnSystem::SpawnMonster(int monsterId, Engine::Vector3 position, Engine::Quaternion rotation,
                                      bool hangout, bool elite, Engine::Listener<MonsterActor&> callBack) {
    Engine::Detach(Spawn(monsterId, position, rotation, hangout, elite, std::move(callBack)));
}

Engine::Pending<> MonsterSpawnSystem::Spawn(int monsterId, Engine::Vector3 position, Engine::Quaternion rotation,
                                            bool hangout, bool elite, Engine::Listener<MonsterActor&> callBack) {
    // Remembered before the wait, to notice a change of room after it.
    const int room = SystemController::GameLevelSystem->CurGameLevelID;
    const Tables::Table& table = Table();
    const Tables::Monster* const row = table.MonsterByID.Find(monsterId);
    const Tables::RoleResource* const resource = row != nullptr ? table.RoleResourceByID.Find(row->Res) : nullptr;
    if (resource == nullptr) co_return;
    // Taken only after the rows are found, so that a request that can't succeed is not counted as
    // expected.
    Expectation expectation = Expect();
    // This coroutine holds only the pending result, not the request: coroutine and request would keep each other alive.
    const auto body = AddressableUtility::GetGameObject(resource->Res, position, rotation).Pended();
    Engine::SceneObject* const object = co_await body;
    const Engine::Ref<MonsterActor> monster = object != nullptr ? object->Get<MonsterActor>() : nullptr;
    // The first test notices a clearing even within the same room, the second a change of room.
    const bool wanted = !IsVoid(expectation) && room == SystemController::GameLevelSystem->CurGameLevelID;
    // Without its state machine, a monster could never finish dying.
    const bool isWhole = monster && monster->Animator().Animator().Machine;
    if (!isWhole || !wanted) co_return AddressableUtility::Release(object);

    m_AllMonsters.push_back(monster.Get());
    // The entry in the list replaces the expectation. If the copy were kept, a living monster
    // would be counted twice while Born is awaited.
    expectation.reset();
    monster->Initialize(monsterId, hangout, elite);
    monster->OnDeadAnimationBegin += Engine::Bind<&MonsterSpawnSystem::OnMonsterDeadBegin>(*this);
    monster->OnRealDead += Engine::Bind<&MonsterSpawnSystem::OnMonsterDeadEnd>(*this);
    const auto mind = monster->Born(position).Pended();
    co_await mind;
    // During the wait the monster may have been removed from the list by its death or by a
    // clearing; then the callback doesn't come.
    if (monster && std::ranges::find(m_AllMonsters, monster) != m_AllMonsters.end()) callBack(*monster);
}

void MonsterSpawnSystem::OnMonsterDeadBegin(Actor& actor, bool triggerComboKill) {
    SystemController::BISystem->SendGameEvent(GameEventType::FirstKill);
    if (triggerComboKill) SlowDown(m_ComboKills.Count(Engine::Time::Now()));
    EventDispatcher<GameEvent::MonsterDeadBegin>::Invoke({dynamic_cast<MonsterActor*>(&actor)});
}

void MonsterSpawnSystem::SlowDown(int comboKillId) const {
    // Ids start at 1 and the curves at 0, so id 3 uses curves[2]. An id without a curve leaves the
    // time scale as it is.
    if (!m_ComboKillCurves || comboKillId < 1) return;
    const std::vector<Engine::Curve>& curves = m_ComboKillCurves->Curve;
    if (comboKillId <= int(curves.size())) SystemController::TimeScaleSystem->SetTimeScale(curves[comboKillId - 1]);
}

void MonsterSpawnSystem::OnMonsterDeadEnd(Actor& actor) {
    auto& monster = dynamic_cast<MonsterActor&>(actor);
    monster.OnDeadAnimationBegin -= Engine::Bind<&MonsterSpawnSystem::OnMonsterDeadBegin>(*this);
    monster.OnRealDead -= Engine::Bind<&MonsterSpawnSystem::OnMonsterDeadEnd>(*this);
    monster.Clear();
    std::erase(m_AllMonsters, Engine::Ref(&monster));
    AddressableUtility::Release(&monster.Object());
    // Sent last, so that listeners no longer find the monster in the list.
    EventDispatcher<GameEvent::MonsterDeadEnd>::Invoke({&monster});
}

void MonsterSpawnSystem::SortMonsters(int (*compare)(const Actor& left, const Actor& right)) {
    // Destroyed monsters have to go first, because the comparison dereferences each entry.
    std::erase_if(m_AllMonsters, [](const auto& monster) { return !monster; });
    std::ranges::stable_sort(m_AllMonsters, [compare](const auto& a, const auto& b) { return compare(*a, *b) < 0; });
}

// Dying monsters stay until their death animation ends, so that a room's last monster doesn't vanish in the middle of
// it.
void MonsterSpawnSystem::ClearAllMonster() {
    // Copies held by running spawns now differ from the member, which makes them void, and they
    // drop out of the use count.
    m_Expectation = std::make_shared<int>();
    // The list is emptied before the loop, so listeners can't disturb the iteration. Dying
    // monsters leave the list as well, but OnMonsterDeadEnd releases them later.
    for (const auto& monster : std::exchange(m_AllMonsters, {})) {
        if (!monster || !monster->IsAlive()) continue;
        monster->Clear();
        EventDispatcher<GameEvent::MonsterDeadBegin>::Invoke({monster.Get()});
        AddressableUtility::Release(&monster->Object());
    }
}

void MonsterSpawnSystem::SendUpInSmoke() {
    for (const auto& monster : m_AllMonsters) {
        // The effect has to start before ClearAllMonster releases the living monsters.
        if (monster && monster->IsAlive()) monster->GoUpInSmoke();
    }
    ClearAllMonster();
}

}  // namespace Ashvane
