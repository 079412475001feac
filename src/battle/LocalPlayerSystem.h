#pragma once

#include "actors/Fwd.h"
#include "core/systems/SystemBase.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// Knows the hero whom the player steers, and is to answer for him in `PlayedHero`.
class LocalPlayerSystem : public SystemBase {
public:
    PlayerActor* GetPlayerRole() const { return m_LocalPlayerRole.Get(); }  // none between two heroes
    void SetPlayerRole(PlayerActor* role);

protected:
    void Start() override;

private:
    Engine::Ref<PlayerActor> m_LocalPlayerRole;
};

}  // namespace Ashvane
