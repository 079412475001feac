/*
 * Creates monsters at a point of the room, either directly or after an effect that announces them.
 * Generate marks the point as busy and makes an Arrival, which is handed from step to step: the
 * pool's callback, InvokeGenerate and the callback of the spawn. The point is free again once the
 * monster has come or the last of these steps is gone. The expectation travels along with the
 * effect and tells whether the monster is still wanted.
 */
#include "levels/MonsterGenPoint.h"

#include <algorithm>

#include "actors/MonsterActor.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "core/assets/AddressableGameobjectPool.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "data/DataTableSystem.h"
#include "data/rows/DescribeEnumerations.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "levels/DescribeMonsterEFInstance.h"
#include "levels/MonsterSpwanEFInstance.h"
#include "sounds/AudioSystem.h"

DESCRIBE(Ashvane::MonsterSpwanEFInstance, (Ashvane::MonsterEFInstance), FirstStageEF, SecondStageEF);
DESCRIBE(Ashvane::MonsterGenPoint, (), MonsterType, MonsterID, IsValidWhenFirstWave);

namespace Ashvane {

CONTENT_KIND(Engine::Component, MonsterSpwanEFInstance);
CONTENT_KIND(Engine::Component, MonsterGenPoint);

bool MonsterGenPoint::HaveMonsterNearly() const {
    constexpr float Near = 1.5f;
    if (!m_Arrival.expired()) return true;
    const Engine::Vector3 place = GetTransform().Position();
    return std::ranges::any_of(SystemController::MonsterSpawnSystem->AllMonsters(), [place](const auto& monster) {
        return monster && Distance(monster->Position(), place) <= Near;
    });
}

int MonsterGenPoint::CompareTo(const MonsterGenPoint& other) const {
    const LocalPlayerSystem& player = *SystemController::LocalPlayerSystem;
    return player.CompareByDistance(GetTransform().Position(), other.GetTransform().Position());
}

void MonsterGenPoint::Generate(bool isElite, int monsterID, bool isShowProgress) {
    if (IsWaitInterval()) return;
    m_IsWaitInterval = true;
    const auto arrival = std::make_shared<const Arrival>(monsterID, isElite);
    // Only a weak pointer may be kept here. A shared one would leave the point busy for good if
    // the steps were dropped before ResetInterval, and HaveMonsterNearly would stay true after the
    // first monster.
    m_Arrival = arrival;
    if (!isShowProgress) return Spawn(arrival, true);
    // The expectation is taken now, before the effect arrives, so that clearing the monsters in
    // the meantime is noticed as well.
    const auto arrive = [this, arrival, expectation = SystemController::MonsterSpawnSystem->Expect()](
                            Engine::SceneObject* effect) { OnEffectArrived(effect, arrival, expectation); };
    SystemController::AddressableGameobjectPool->GetGameObject("MonsterSpawner", GetTransform().Position(),
                                                               Engine::BindClosure(*this, arrive));
}

void MonsterGenPoint::Spawn(const SharedArrival& arrival, bool hangout) {
    // Holding the arrival keeps the point busy until the monster exists, even though the routine
    // that asked for it has ended.
    const auto generated = [this, arrival](MonsterActor&) { ResetInterval(); };
    SystemController::MonsterSpawnSystem->SpawnMonster(arrival->MonsterID, GetTransform().Position(), {}, hangout,
                                                       arrival->IsElite, Engine::BindClosure(*this, generated));
}

void MonsterGenPoint::OnEffectArrived(Engine::SceneObject* object, const SharedArrival& arrival,
                                      Expectation expectation) {
    SystemController::AudioSystem->Play2DSound("AU_MonsterGen");
    auto* const effect = object->Get<MonsterSpwanEFInstance>();
    const Tables::Monster* const row = Table().MonsterByID.Find(arrival->MonsterID);
    // Without the component or the row only the scaling is skipped; the monster still comes.
    if (effect != nullptr && row != nullptr) effect->SetBodyType(row->Body);
    m_GenerateTask = Task::Create(InvokeGenerate(effect, arrival, std::move(expectation)));
}

// Ends early when the monsters are cleared: then the effect closes, and no monster comes.
Engine::Routine MonsterGenPoint::InvokeGenerate(Engine::Ref<MonsterSpwanEFInstance> effect, SharedArrival arrival,
                                                Expectation expectation) {
    // Tested every frame in both delays, so that clearing the monsters cuts them short.
    const auto waits = [&expectation](float end) {
        return Engine::Time::Now() < end && !SystemController::MonsterSpawnSystem->IsVoid(expectation);
    };
    const Tables::Global& global = Table().GetKeyValue_Global();
    for (const float end = Engine::Time::Now() + global.MonsterBornPreDelay; waits(end);)
        co_yield Engine::Wait::Frame();
    if (effect) {
        effect->ShowStages(true, true);
        // Reached even if the monsters were cleared during the first delay, and it must be: this
        // task returns the effect to the pool.
        Task::Create(GenerateEffectDestroy(effect));
    }
    for (const float end = Engine::Time::Now() + global.MonsterBornDelay; waits(end);) co_yield Engine::Wait::Frame();
    if (!SystemController::MonsterSpawnSystem->IsVoid(expectation)) co_return Spawn(arrival, false);
    if (effect) effect->Close();
}

// Runs as a task of its own and needs no point, so the effect is still returned when the point is
// destroyed.
Engine::Routine MonsterGenPoint::GenerateEffectDestroy(Engine::Ref<MonsterSpwanEFInstance> effect) {
    co_yield Engine::Wait::Seconds(0.05f);
    // The first stage goes out only now, so the two stages overlap for 0.05 seconds.
    if (effect) effect->ShowStages(false, true);
    co_yield Engine::Wait::Seconds(Table().GetKeyValue_Global().MonsterGenDestroyDelay);
    if (effect) AddressableGameobjectPool::ReleaseGameObject(&effect->Object());
}

void MonsterGenPoint::OnDestroy() {
    // The routine uses this point after its waits and must not outlive it.
    if (m_GenerateTask != nullptr) m_GenerateTask->Interrupt();
}

}  // namespace Ashvane
