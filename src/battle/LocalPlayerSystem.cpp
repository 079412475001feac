#include "battle/LocalPlayerSystem.h"

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "cameras/CameraSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "data/PlayedHero.h"
#include "engine/base/PerWorld.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

void LocalPlayerSystem::Start() {
    Engine::PerWorld<PlayedHero>() = {
        .RoleID = [this] { return m_LocalPlayerRole ? m_LocalPlayerRole->RoleID() : PlayedHero::Nobody; },
        .AlreadyOwned =
            [this](int wish) { return m_LocalPlayerRole && m_LocalPlayerRole->GodWish().AlreadyOwned(wish); }};
    SystemBase::Start();
}

void LocalPlayerSystem::SetPlayerRole(PlayerActor* role) { m_LocalPlayerRole = role; }

void LocalPlayerSystem::SpawnLocalPlayerRole(Engine::Vector3 spawnPosition, std::optional<float> EularY,
                                             Engine::Listener<> spawnComplete) {
    if (m_LocalPlayerRole) {
        m_LocalPlayerRole->SetPosition(spawnPosition);
        if (EularY) m_LocalPlayerRole->SetRotation(Engine::AngleAxis(*EularY, {0, 1, 0}));
        return spawnComplete();
    }
    const int roleId = SystemController::ArchiveSystem->GetNowUserArchive().NowRoleId;
    const Tables::Role* const role = SystemController::DataTableSystem->Table().RoleByID.Find(roleId);
    if (role == nullptr) return spawnComplete();
    const auto arrived = [=, this](Engine::SceneObject* instance) {
        if (instance == nullptr) return;
        m_LocalPlayerRole = instance->Get<PlayerActor>();
        m_LocalPlayerRole->Initialize(roleId);
        m_LocalPlayerRole->Born(spawnPosition, EularY);
        Engine::Persist(*instance);
        if (auto* const camera = SystemController::CameraSystem->GetPlayerVirtualCamera()) {
            camera->Follow = &instance->GetTransform();
        }
        RoleChangedEvent.Raise(roleId);
        spawnComplete();
    };
    AddressableUtility::GetGameObject(role->Res, Engine::BindClosure<Engine::SceneObject*>(*this, arrived));
}

void LocalPlayerSystem::SetPlayerRoleActive(bool active) {
    if (m_LocalPlayerRole) m_LocalPlayerRole->Object().SetActive(active);
}

}  // namespace Ashvane
