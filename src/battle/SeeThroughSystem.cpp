/*
 * Casts rays from the camera to the monsters, the hero and the marked targets at intervals, and
 * fades the pillars in between. `Update` makes sure that there are a camera and a hero, on which
 * `Cast` and `CastTo` rely. The rays of one round collect their faders in `m_CurHits`, which is
 * then compared with the list of the round before.
 */
#include "battle/SeeThroughSystem.h"

#include <algorithm>
#include <array>

#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "battle/ObjectFader.h"
#include "battle/SeeThroughTarget.h"
#include "cameras/CameraSystem.h"
#include "core/helpers/LayerDefine.h"
#include "core/systems/SystemController.h"
#include "core/time/MonoManager.h"
#include "engine/loop/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

namespace {

constexpr float Interval = 0.2f;  // seconds from one cast to the next

}  // namespace

void SeeThroughSystem::Start() {
    MonoManager::Instance().RegisterLateUpdate(Engine::Bind<&SeeThroughSystem::Update>(*this));
    SystemBase::Start();
}

void SeeThroughSystem::Update() {
    const bool sees = SystemController::CameraSystem->GetPlayerCamera() != nullptr;
    if (!sees || Hero() == nullptr) return;
    // The elapsed time starts at the largest float, so the first update with a camera and a hero
    // casts at once. With frames of 0.06 seconds, four of them add up to 0.24 and the fifth casts.
    if (m_ElapseTime < Interval) {
        m_ElapseTime += Engine::Time::Delta();
        return;
    }
    m_ElapseTime = 0;
    Cast();
}

void SeeThroughSystem::Cast() {
    for (const auto& monster : SystemController::MonsterSpawnSystem->AllMonsters()) {
        if (monster) CastTo(monster->Position());
    }
    CastTo(Hero()->Position());
    for (const SeeThroughTarget* target : Engine::LiveList<SeeThroughTarget>::All()) {
        CastTo(target->GetTransform().Position());
    }
    for (const auto& fader : m_CurHits) {
        fader->Fade(true);
        // What remains in `m_PrevHits` is no longer in the way. If A and B were hit before and B
        // and C are now, only A is faded back.
        std::erase(m_PrevHits, fader);
    }
    for (const auto& fader : m_PrevHits) {
        if (fader) fader->Fade(false);
    }
    m_PrevHits.clear();
    std::swap(m_CurHits, m_PrevHits);
}

void SeeThroughSystem::CastTo(Engine::Vector3 target) {
    const Engine::Vector3 from = SystemController::CameraSystem->GetPlayerCamera()->GetTransform().Position();
    std::array<Engine::Hit, 3> hits;
    // The ray ends at the target, so pillars behind it don't count. One ray reports up to three
    // hits.
    const int count =
        Engine::Physics::Raycast(from, target - from, Distance(from, target), LayerDefine::Pillar().Mask, hits);
    for (const Engine::Hit& hit : std::span(hits).first(std::size_t(count))) {
        auto* const fader = hit.Body->Object().Get<ObjectFader>();
        // Several rays can hit the same pillar, but it is listed once.
        if (fader != nullptr && std::ranges::find(m_CurHits, fader) == m_CurHits.end()) m_CurHits.emplace_back(fader);
    }
}

}  // namespace Ashvane
