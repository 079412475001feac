#pragma once

#include <memory>

#include "actors/Fwd.h"
#include "battle/MonsterSpawnSystem.h"
#include "core/Fwd.h"
#include "data/rows/Enumerations.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"

namespace Ashvane {

class MonsterSpwanEFInstance;

// A point of a room where monsters appear, one at a time. `RoomMonsterGenPointsHandler` chooses among them.
class MonsterGenPoint : public Engine::Component {
public:
    // The type or the id of the monsters that may appear here.
    Tables::MonsterType MonsterType{};
    int MonsterID = 0;
    bool IsValidWhenFirstWave = false;  // the first wave uses this point only when no other one is free

    bool IsWaitInterval() const { return m_IsWaitInterval && !m_Arrival.expired(); }  // a monster is being created here
    void ResetInterval() { m_IsWaitInterval = false; }
    bool HaveMonsterNearly() const;                     // also true while a monster is on its way to this point
    int CompareTo(const MonsterGenPoint& other) const;  // 1: this point is farther from the hero; -1: nearer

    // Creates a monster. With `isShowProgress` an effect announces it, and it attacks at once; otherwise it strolls
    // until it sees the hero. Does nothing while a monster is being created here.
    void Generate(bool isElite, int monsterID, bool isShowProgress);

protected:
    void OnDestroy() override;

private:
    // A monster on its way to this point: shared by the steps that create it, so it ends with the last of them.
    struct Arrival {
        int MonsterID;
        bool IsElite;
    };
    using SharedArrival = std::shared_ptr<const Arrival>;
    using Expectation = MonsterSpawnSystem::Expectation;

    void Spawn(const SharedArrival& arrival, bool hangout);
    void OnEffectArrived(Engine::SceneObject* effect, const SharedArrival& arrival, Expectation expectation);
    Engine::Routine InvokeGenerate(Engine::Ref<MonsterSpwanEFInstance> effect, SharedArrival arrival,
                                   Expectation expectation);
    static Engine::Routine GenerateEffectDestroy(Engine::Ref<MonsterSpwanEFInstance> effect);

    bool m_IsWaitInterval = false;
    std::weak_ptr<const Arrival> m_Arrival;
    std::shared_ptr<Task> m_GenerateTask;
};

}  // namespace Ashvane
