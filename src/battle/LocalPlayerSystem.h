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

// Owns the player's hero and input. Both persist across scenes.
class LocalPlayerSystem : public SystemBase {
public:
    Engine::Event<int> RoleChangedEvent;  // another hero has taken over; with the id of the role

    PlayerActor* GetPlayerRole() const { return m_LocalPlayerRole.Get(); }  // none until the first hero is loaded
    // Distance to the hero; 1: `one` is farther away than `other`.
    int CompareByDistance(Engine::Vector3 one, Engine::Vector3 other) const;
    // The role of the present hero, or of the one that is being loaded; otherwise -1.
    int NowRoleId() const { return m_NowRoleId; }
    LocalPlayerInput& Input() const { return *m_Input; }

    // Both call `spawnComplete` at the end: within the call, or in a later frame when a hero has to be loaded. When the
    // hero can't be loaded, that is logged, the old hero stays, and the callback comes all the same.
    //
    // Puts the hero into a new scene. The first call loads the hero of the save.
    void SpawnLocalPlayerRole(Engine::Vector3 spawnPosition, std::optional<float> EularY = {},
                              Engine::Listener<> spawnComplete = {});
    // Replaces the hero. Does nothing for the role that is present already, or for a role without a row.
    void SetNowRole(int roleId, Engine::Vector3 position, bool screenFadeEffect, std::optional<float> EularY = {},
                    Engine::Listener<> spawnComplete = {}, bool unlock = false);
    void SetPlayerRoleActive(bool active);  // shows or hides the hero

    void OnLocalPlayerDeadEnd(Actor& hero);  // called when no life is left: the hero returns to the hub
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
    void OnLoaded(const Order& order, int roleBefore, Engine::SceneObject* instance);
    void TakeOver(PlayerActor& hero, const Order& order);
    void KeepRecord(const PlayerActor& hero) const;
    static Engine::Routine GoHomeLater();

    Engine::Ref<PlayerActor> m_LocalPlayerRole;
    Engine::Ref<LocalPlayerInput> m_Input;
    int m_NowRoleId = -1;
    bool m_Loading = false;
    std::deque<std::function<void()>> m_Waiting;  // calls that came while a hero was being loaded
};

PlayerActor* Hero();  // the hero that the player controls; nullptr before the first one has been loaded

}  // namespace Ashvane
