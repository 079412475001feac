#pragma once

#include <memory>
#include <vector>

#include "actors/Fwd.h"
#include "battle/ComboKillCounter.h"
#include "core/assets/CurveScriptObject.h"
#include "core/systems/SystemBase.h"
#include "engine/assets/Held.h"
#include "engine/base/Listener.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/loop/Pending.h"

namespace Ashvane {

// Brings monsters into the room, and takes them out when they are dead. A run of quick kills slows the game down.
class MonsterSpawnSystem : public SystemBase {
public:
    // Who live or are dying, in the order of their birth unless they were sorted. One that went with its scene reads as
    // none.
    const std::vector<Engine::Ref<MonsterActor>>& AllMonsters() const { return m_AllMonsters; }
    void SortMonsters(int (*compare)(const Actor& left, const Actor& right));  // drops those that are gone
    // Those that are on their way or alive. Without any, nobody is left to fight.
    int ExpectMonsterCount() const;

    // Held by whoever announces a monster before it spawns: it counts as expected, and a clear makes it void.
    using Expectation = std::shared_ptr<const int>;
    Expectation Expect() const { return m_Expectation; }
    bool IsVoid(const Expectation& expectation) const { return expectation != m_Expectation; }

    std::vector<MonsterActor*> GetCharacterByRadius(Engine::Vector3 position, float radius) const;  // over the ground

    // Needs some frames, and comes to nothing when the room changes or is cleared meanwhile, or without a row or a
    // template.
    void SpawnMonster(int monsterId, Engine::Vector3 position, Engine::Quaternion rotation, bool hangout, bool elite,
                      Engine::Listener<MonsterActor&> callBack = {});
    void ClearAllMonster();  // also those on their way
    void OnEnd() override { ClearAllMonster(); }

protected:
    void Start() override;

private:
    Engine::Pending<> Spawn(int monsterId, Engine::Vector3 position, Engine::Quaternion rotation, bool hangout,
                            bool elite, Engine::Listener<MonsterActor&> callBack);
    void OnMonsterDeadBegin(Actor& actor, bool triggerComboKill);
    void OnMonsterDeadEnd(Actor& actor);
    void KeepCurves(CurveScriptObject* curves) { m_ComboKillCurves = Engine::Held(curves); }
    void SlowDown(int comboKillId) const;

    std::vector<Engine::Ref<MonsterActor>> m_AllMonsters;
    Expectation m_Expectation = std::make_shared<int>();  // each spawn holds it until its monster is there
    ComboKillCounter m_ComboKills;
    Engine::Held<CurveScriptObject> m_ComboKillCurves;  // of the time scale, in the order of the rows
};

}  // namespace Ashvane
