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

// Creates the monsters of the room, and removes them when they are dead. A series of quick kills slows the game down.
class MonsterSpawnSystem : public SystemBase {
public:
    // The living and the dying monsters, in the order of their birth unless they were sorted. A monster that was
    // destroyed with its scene reads as none.
    const std::vector<Engine::Ref<MonsterActor>>& AllMonsters() const { return m_AllMonsters; }
    // Also removes destroyed monsters from the list.
    void SortMonsters(int (*compare)(const Actor& left, const Actor& right));
    // The number of monsters that are alive or being created. At 0 the fight is over.
    int ExpectMonsterCount() const;

    // Held by code that announces a monster before it is created: the monster then counts as expected, and
    // `ClearAllMonster` makes the expectation void.
    using Expectation = std::shared_ptr<const int>;
    Expectation Expect() const { return m_Expectation; }
    bool IsVoid(const Expectation& expectation) const { return expectation != m_Expectation; }

    // Distance over the ground.
    std::vector<MonsterActor*> GetCharacterByRadius(Engine::Vector3 position, float radius) const;

    // Takes several frames. No monster is created, and no callback comes, when the room changes or is cleared
    // meanwhile, or when the row or the template is missing.
    void SpawnMonster(int monsterId, Engine::Vector3 position, Engine::Quaternion rotation, bool hangout, bool elite,
                      Engine::Listener<MonsterActor&> callBack = {});
    void ClearAllMonster();  // also cancels those that are being created
    void SendUpInSmoke();    // clears all monsters, and shows the death effect of each living one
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
    Expectation m_Expectation = std::make_shared<int>();  // each creation holds it until its monster is there
    ComboKillCounter m_ComboKills;
    // Curves of the time scale, in the order of the `ComboKill` rows.
    Engine::Held<CurveScriptObject> m_ComboKillCurves;
};

}  // namespace Ashvane
