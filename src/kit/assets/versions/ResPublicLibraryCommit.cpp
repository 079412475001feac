#include "kit/assets/versions/ResPublicLibraryCommit.h"

#include <fmt/format.h>

#include "kit/assets/files/FilePathTools.h"
#include "kit/runtime/settings/ConfigurationController.h"

namespace Halvexkit::Asset {

std::string ResPublicLibraryCommit::Folder(bool forceBeta) const {
    const bool isBeta = forceBeta || ConfigurationController::Instance().version != VersionStatus::RELEASE;
    const std::string& base = isBeta ? Res_Server_URL_Beta : Res_Server_URL_Release;
    return fmt::format("{}/{}/{}", base, FilePathTools::targetName, std::string_view(Commit));
}

}  // namespace Halvexkit::Asset
