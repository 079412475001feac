/*
 * Loads the hero, puts it in the place of the old one and keeps the save in step with it.
 * SetNowRole starts a load, OnLoaded receives the result, TakeOver exchanges the heroes and
 * KeepRecord writes the save. While m_Loading is set, further spawn and switch requests wait in
 * m_Waiting, and OnLoaded runs them in the order of their arrival. m_NowRoleId changes when a load
 * starts and is set back if it fails, so it can run ahead of m_LocalPlayerRole.
 */
#include "battle/LocalPlayerSystem.h"

#include <fmt/format.h>

#include <utility>

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerInput.h"
#include "cameras/CameraSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/helpers/GlobalDefine.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "data/PlayedHero.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/scene/Objects.h"
#include "levels/GameLevelSystem.h"
#include "levels/run/GameDataHandleSystem.h"
#include "ui/BlackMaskTip.h"
#include "ui/SceneLoadSystem.h"
#include "ui/TimeLineSystem.h"

namespace Ashvane {

void LocalPlayerSystem::Start() {
    // The closures look up the hero at each call, so readers follow a change of hero without a new
    // registration.
    Engine::PerWorld<PlayedHero>() = {
        .RoleID = [this] { return m_LocalPlayerRole ? m_LocalPlayerRole->RoleID() : PlayedHero::Nobody; },
        .AlreadyOwned =
            [this](int wish) { return m_LocalPlayerRole && m_LocalPlayerRole->GodWish().AlreadyOwned(wish); }};
    if (!m_Input) {
        Engine::SceneObject& object = Engine::CreateObject("LocalPlayerInput");
        Engine::Persist(object);
        m_Input = &object.Add<LocalPlayerInput>();
    }
    SystemBase::Start();
}

// With distances of 5 and 3 the result is 1, with 3 and 5 it is -1. Without a hero all positions
// compare as equal.
int LocalPlayerSystem::CompareByDistance(Engine::Vector3 one, Engine::Vector3 other) const {
    if (!m_LocalPlayerRole) return 0;
    const Engine::Vector3 hero = m_LocalPlayerRole->Position();
    const float toOne = Distance(one, hero), toOther = Distance(other, hero);
    return toOne > toOther ? 1 : toOne < toOther ? -1 : 0;
}

void LocalPlayerSystem::SpawnLocalPlayerRole(Engine::Vector3 spawnPosition, std::optional<float> EularY,
                                             Engine::Listener<> spawnComplete) {
    if (m_Loading) {
        // The closure copies the arguments and repeats the whole call, so the choice between
        // loading and moving is made later: a spawn that was queued during the first load just
        // moves the hero that has arrived.
        m_Waiting.push_back([=, this] { SpawnLocalPlayerRole(spawnPosition, EularY, spawnComplete); });
        return;
    }
    if (!m_LocalPlayerRole) {
        const int saved = SystemController::ArchiveSystem->GetNowUserArchive().NowRoleId;
        // A saved id without a row would make SetNowRole return without loading a hero, hence the
        // fallback.
        const bool isKnown = Table().RoleByID.Find(saved) != nullptr;
        return SetNowRole(isKnown ? saved : GlobalDefine::FelixID, spawnPosition, false, EularY,
                          std::move(spawnComplete));
    }
    m_LocalPlayerRole->SetPosition(spawnPosition);
    if (EularY) m_LocalPlayerRole->SetRotation(Engine::FromEuler({0, *EularY, 0}));
    spawnComplete();
}

void LocalPlayerSystem::SetNowRole(int roleId, Engine::Vector3 position, bool screenFadeEffect,
                                   std::optional<float> EularY, Engine::Listener<> spawnComplete, bool unlock) {
    if (m_Loading) {
        m_Waiting.push_back(
            [=, this] { SetNowRole(roleId, position, screenFadeEffect, EularY, spawnComplete, unlock); });
        return;
    }
    const Tables::Role* const role = Table().RoleByID.Find(roleId);
    // Since this comes after the queueing, a repeated request is compared with the outcome of the
    // load before it. After a failed load m_NowRoleId is back at the old role, and the request
    // tries again.
    if (roleId == m_NowRoleId || role == nullptr) return spawnComplete();

    const auto arrived = [this, order = Order{roleId, position, EularY, std::move(spawnComplete), unlock},
                          roleBefore = m_NowRoleId](Engine::SceneObject* instance) {
        OnLoaded(order, roleBefore, instance);
    };
    // Both are set before the load is requested. If the callback came within that call, setting
    // m_Loading afterwards would leave later requests stuck in the queue.
    m_Loading = true;
    m_NowRoleId = roleId;
    AddressableUtility::GetGameObject(role->Res, Engine::BindClosure(*this, arrived));
    if (screenFadeEffect) BlackMaskTip::ShowBlackMask(BlackMaskType::ChangeRole);
    SystemController::TimeLineSystem->CacheTouchBoardTimeline(roleId);
}

void LocalPlayerSystem::OnLoaded(const Order& order, int roleBefore, Engine::SceneObject* instance) {
    PlayerActor* const hero = instance != nullptr ? instance->Get<PlayerActor>() : nullptr;
    if (hero != nullptr) {
        TakeOver(*hero, order);
    } else {
        Engine::Log::Write(Engine::LogLevel::Error, fmt::format("The hero of role {} can't be loaded", order.RoleId));
        AddressableUtility::Release(instance);
        m_NowRoleId = roleBefore;
    }
    // Cleared before the callback, so that a request made by SpawnComplete can start at once.
    m_Loading = false;
    order.SpawnComplete();
    // A queued request may start a load, which sets m_Loading and ends the loop; the rest then
    // waits for the next OnLoaded. With a switch and a spawn in the queue, the spawn stays there
    // until the new hero has arrived.
    while (!m_Loading && !m_Waiting.empty()) {
        const auto next = std::move(m_Waiting.front());
        // Removed before it runs, because the call may itself change the queue.
        m_Waiting.pop_front();
        next();
    }
}

void LocalPlayerSystem::TakeOver(PlayerActor& hero, const Order& order) {
    if (PlayerActor* const old = m_LocalPlayerRole.Get()) {
        // From here on, the death of the old hero can no longer send the player home.
        old->OnRealDead -= Engine::Bind<&LocalPlayerSystem::OnLocalPlayerDeadEnd>(*this);
        AddressableUtility::Release(&old->Object());
    }
    m_LocalPlayerRole = &hero;
    hero.Initialize(order.RoleId);
    hero.Born(order.Position, order.EularY, false, order.Unlock);
    Engine::Persist(hero.Object());
    SystemController::CameraSystem->SetTargetAndFollow(hero.GetTransform());
    hero.OnRealDead += Engine::Bind<&LocalPlayerSystem::OnLocalPlayerDeadEnd>(*this);
    // Raised after the exchange, so that listeners that call Hero() already get the new one.
    RoleChangedEvent.Raise(hero.RoleID());
    KeepRecord(hero);
}

void LocalPlayerSystem::KeepRecord(const PlayerActor& hero) const {
    SystemController::ArchiveSystem->GetNowUserArchive().NowRoleId = hero.RoleID();
    Arhive::GamePlayData* const record =
        SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole(hero.RoleID());
    // Without a record, the role id is set in the archive but not saved here.
    if (record == nullptr) return;
    hero.SaveLife(*record);
    SystemController::ArchiveSystem->SaveArchive();
}

void LocalPlayerSystem::SetPlayerRoleActive(bool active) {
    if (m_LocalPlayerRole) m_LocalPlayerRole->Object().SetActive(active);
}

// Both branches end in the same return to the hub; during a scene load it is put off until the
// load is over.
void LocalPlayerSystem::OnLocalPlayerDeadEnd(Actor&) {
    if (SystemController::SceneLoadSystem->IsLoading()) {
        Task::Create(GoHomeLater());
    } else {
        SystemController::GameLevelSystem->LoadInitialLevel(HomeBackMode::Reborn);
    }
}

// The hero died while the next room was loading. The loading has to end first.
Engine::Routine LocalPlayerSystem::GoHomeLater() {
    while (SystemController::SceneLoadSystem->IsLoading()) co_yield Engine::Wait::Frame();
    SystemController::GameLevelSystem->LoadInitialLevel(HomeBackMode::Reborn);
}

void LocalPlayerSystem::OnEnd() {
    // The hero persists across scenes, so it has to be released explicitly.
    if (m_LocalPlayerRole) AddressableUtility::Release(&m_LocalPlayerRole->Object());
    m_LocalPlayerRole = nullptr;
}

// Ask again after a change of role instead of keeping the pointer: TakeOver releases the old hero.
PlayerActor* Hero() { return SystemController::LocalPlayerSystem->GetPlayerRole(); }

}  // namespace Ashvane
