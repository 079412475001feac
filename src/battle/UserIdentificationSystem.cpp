/*
 * Sorts players by the name of an advertisement and loads a post-processing profile to match. The
 * type is kept in the save: `CheckUserSourceType` writes it while it is still None, and
 * `UpdateRenderStyle` only reads it. The check therefore has to come first if a newly found type
 * is to decide the look.
 */
#include "battle/UserIdentificationSystem.h"

#include <string>

#include "cameras/CameraSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "engine/base/Text.h"
#include "engine/render/VolumeSettings.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageManager.h"

namespace Ashvane {

UserType UserIdentificationSystem::NowUserType() {
    return UserType(SystemController::ArchiveSystem->GetNowUserArchive().UserType);
}

UserType UserIdentificationSystem::SourceType(std::string_view creative) {
    if (creative.empty()) return UserType::E_UserType_None;
    // The search ignores case and position, so "New_HardCore_2" counts as hardcore. Any other name
    // that isn't empty counts as casual, even without that word.
    const bool isHardCore = Engine::Utf16::ToLower(creative).find(UserSourceType::HardCore) != std::string::npos;
    return isHardCore ? UserType::E_UserType_HardCore : UserType::E_UserType_Casual;
}

void UserIdentificationSystem::CheckUserSourceType() {
    if (NowUserType() != UserType::E_UserType_None) return;
    const auto* const profile = Halvexkit::StorageManager::Instance().FindStorage<Halvexkit::StorageCommon>();
    if (profile == nullptr) return;
    const UserType type = SourceType(profile->Marketing.Creative.Get());
    // Without a name the save stays untouched, so a later call can still find the type.
    if (type == UserType::E_UserType_None) return;
    SystemController::ArchiveSystem->GetNowUserArchive().UserType = int(type);
    SystemController::ArchiveSystem->SaveArchive();
}

void UserIdentificationSystem::UpdateRenderStyle() {
    // Players of type None get the same profile as hardcore ones.
    const bool isCasual = NowUserType() == UserType::E_UserType_Casual;
    AddressableUtility::LoadObject(isCasual ? "CasualScenePosVolume" : "ScenePostVolume",
                                   Engine::Bind<&UserIdentificationSystem::ShowProfile>(*this));
}

void UserIdentificationSystem::ShowProfile(Engine::PostProfile* profile) {
    Engine::VolumeSettings* const shown = SystemController::CameraSystem->VolumeSettings();
    // A profile that can't be shown is given back here, since nothing else would hold it.
    if (profile == nullptr || shown == nullptr) return AddressableUtility::Release(profile);
    shown->Profile = profile;
    m_Profile = Engine::Held(profile);
}

}  // namespace Ashvane
