#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "actors/Fwd.h"
#include "battle/Fwd.h"
#include "core/systems/SystemBase.h"
#include "engine/base/Event.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// Owns the hero whom the player steers, and what the player wants of him. He lives across scene changes.
class LocalPlayerSystem : public SystemBase {
public:
    Engine::Event<int> RoleChangedEvent;  // another hero has come: his role

    PlayerActor* GetPlayerRole() const { return m_LocalPlayerRole.Get(); }    // none until the first one has come
    int CompareByDistance(Engine::Vector3 one, Engine::Vector3 other) const;  // to the hero; 1: the first is farther
    int NowRoleId() const { return m_NowRoleId; }  // of him, or of the one on his way; else -1
    LocalPlayerInput& Input() const { return *m_Input; }

    // Both call back when it is done: inside the call, or in a later frame when a hero has to be loaded. One who can't
    // be loaded is reported; then the old one stays, and the callback comes all the same.
    //
    // Puts the hero into a new scene. The first time this is the one of the save.
    void SpawnLocalPlayerRole(Engine::Vector3 spawnPosition, std::optional<float> EularY = {},
                              Engine::Listener<> spawnComplete = {});
    // Another hero takes over. Nothing happens for the one who is there, or for a role without a row.
    void SetNowRole(int roleId, Engine::Vector3 position, bool screenFadeEffect, std::optional<float> EularY = {},
                    Engine::Listener<> spawnComplete = {}, bool unlock = false);
    void SetPlayerRoleActive(bool active);  // shows or hides him

    void OnLocalPlayerDeadEnd(Actor& hero);  // without a life left he goes back to the hub
    void OnEnd() override;

protected:
    void Start() override;

private:
    struct Order {
        int RoleId;
        Engine::Vector3 Position;
        std::optional<float> EularY;
        Engine::Listener<> SpawnComplete;
        bool Unlock;
    };
    void Load(const Order& order, bool screenFadeEffect);
    void OnLoaded(const Order& order, int roleBefore, Engine::SceneObject* instance);
    void TakeOver(PlayerActor& hero, const Order& order);
    void KeepRecord(const PlayerActor& hero) const;
    static Engine::Routine GoHomeLater();

    Engine::Ref<PlayerActor> m_LocalPlayerRole;
    Engine::Ref<LocalPlayerInput> m_Input;
    int m_NowRoleId = -1;
    bool m_Loading = false;
    std::deque<std::function<void()>> m_Waiting;  // what was asked for while a hero is being loaded
};

}  // namespace Ashvane
