#pragma once

#include <optional>

#include "actors/Fwd.h"
#include "core/systems/SystemBase.h"
#include "engine/base/Event.h"
#include "engine/base/Listener.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// Knows the hero whom the player steers, and is to answer for him in `PlayedHero`.
class LocalPlayerSystem : public SystemBase {
public:
    PlayerActor* GetPlayerRole() const { return m_LocalPlayerRole.Get(); }  // none between two heroes
    void SetPlayerRole(PlayerActor* role);

    Engine::Event<int> RoleChangedEvent;  // the role of a new hero who is ready

    // Places the hero in a new scene. Without one the save says who comes, which takes some frames.
    void SpawnLocalPlayerRole(Engine::Vector3 spawnPosition, std::optional<float> EularY = {},
                              Engine::Listener<> spawnComplete = {});
    void SetPlayerRoleActive(bool active);

protected:
    void Start() override;

private:
    Engine::Ref<PlayerActor> m_LocalPlayerRole;
};

}  // namespace Ashvane
