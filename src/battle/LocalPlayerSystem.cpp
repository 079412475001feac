#include "battle/LocalPlayerSystem.h"

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "data/PlayedHero.h"
#include "engine/base/PerWorld.h"

namespace Ashvane {

void LocalPlayerSystem::Start() {
    Engine::PerWorld<PlayedHero>() = {
        .RoleID = [this] { return m_LocalPlayerRole ? m_LocalPlayerRole->RoleID() : PlayedHero::Nobody; },
        .AlreadyOwned =
            [this](int wish) { return m_LocalPlayerRole && m_LocalPlayerRole->GodWish().AlreadyOwned(wish); }};
    SystemBase::Start();
}

void LocalPlayerSystem::SetPlayerRole(PlayerActor* role) { m_LocalPlayerRole = role; }

}  // namespace Ashvane
