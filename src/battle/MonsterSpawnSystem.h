#pragma once

#include <vector>

#include "combat/Fwd.h"
#include "core/systems/SystemBase.h"
#include "engine/base/Listener.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/loop/Pending.h"

namespace Ashvane {

// Brings monsters into the room, and takes them out when they are dead.
class MonsterSpawnSystem : public SystemBase {
public:
    const std::vector<Engine::Ref<MonsterActor>>& AllMonsters() const { return m_AllMonsters; }

    // Needs some frames. Nothing comes of an id without a row or a template.
    void SpawnMonster(int monsterId, Engine::Vector3 position, Engine::Quaternion rotation, bool hangout, bool elite,
                      Engine::Listener<MonsterActor&> callBack = {});
    void ClearAllMonster();
    void OnEnd() override { ClearAllMonster(); }

private:
    Engine::Pending<> Spawn(int monsterId, Engine::Vector3 position, Engine::Quaternion rotation, bool hangout,
                            bool elite, Engine::Listener<MonsterActor&> callBack);
    void OnMonsterDeadBegin(Actor& actor, bool triggerComboKill);
    void OnMonsterDeadEnd(Actor& actor);

    std::vector<Engine::Ref<MonsterActor>> m_AllMonsters;  // who live, in the order of their birth
};

}  // namespace Ashvane
