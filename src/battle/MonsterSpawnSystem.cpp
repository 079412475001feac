#include "battle/MonsterSpawnSystem.h"

#include <utility>

#include "actors/MonsterActor.h"
#include "battle/GameEvents.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/behaviour/TreeAsset.h"

namespace Ashvane {

void MonsterSpawnSystem::SpawnMonster(int monsterId, Engine::Vector3 position, Engine::Quaternion rotation,
                                      bool hangout, bool elite, Engine::Listener<MonsterActor&> callBack) {
    Engine::Detach(Spawn(monsterId, position, rotation, hangout, elite, std::move(callBack)));
}

Engine::Pending<> MonsterSpawnSystem::Spawn(int monsterId, Engine::Vector3 position, Engine::Quaternion rotation,
                                            bool hangout, bool elite, Engine::Listener<MonsterActor&> callBack) {
    const Tables::Table& table = SystemController::DataTableSystem->Table();
    const Tables::Monster* const row = table.MonsterByID.Find(monsterId);
    const Tables::RoleResource* const resource = row != nullptr ? table.RoleResourceByID.Find(row->Res) : nullptr;
    if (resource == nullptr) co_return;
    // Whoever waits mustn't hold the request itself: then both would outlive the world, waiting for each other.
    const auto body = AddressableUtility::GetGameObject(resource->Res, position, rotation).Pended();
    Engine::SceneObject* const object = co_await body;
    const Engine::Ref<MonsterActor> monster = object != nullptr ? object->Get<MonsterActor>() : nullptr;
    if (!monster) co_return;
    m_AllMonsters.push_back(monster.Get());
    monster->Initialize(monsterId, hangout, elite);
    monster->OnDeadAnimationBegin += Engine::Bind<&MonsterSpawnSystem::OnMonsterDeadBegin>(*this);
    monster->OnRealDead += Engine::Bind<&MonsterSpawnSystem::OnMonsterDeadEnd>(*this);
    const auto mind = monster->Born(position).Pended();
    co_await mind;
    if (monster) callBack(*monster);
}

void MonsterSpawnSystem::OnMonsterDeadBegin(Actor& actor, bool) {
    EventDispatcher<GameEvent::MonsterDeadBegin>::Invoke({dynamic_cast<MonsterActor*>(&actor)});
}

void MonsterSpawnSystem::OnMonsterDeadEnd(Actor& actor) {
    auto& monster = dynamic_cast<MonsterActor&>(actor);
    monster.OnDeadAnimationBegin -= Engine::Bind<&MonsterSpawnSystem::OnMonsterDeadBegin>(*this);
    monster.OnRealDead -= Engine::Bind<&MonsterSpawnSystem::OnMonsterDeadEnd>(*this);
    monster.Clear();
    std::erase(m_AllMonsters, Engine::Ref(&monster));
    AddressableUtility::Release(&monster.Object());
    EventDispatcher<GameEvent::MonsterDeadEnd>::Invoke({&monster});
}

void MonsterSpawnSystem::ClearAllMonster() {
    for (const auto& monster : std::exchange(m_AllMonsters, {})) {
        if (!monster) continue;
        monster->Clear();
        EventDispatcher<GameEvent::MonsterDeadBegin>::Invoke({monster.Get()});
        AddressableUtility::Release(&monster->Object());
    }
}

}  // namespace Ashvane
