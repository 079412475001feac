#pragma once

#include <string>

#include "kit/assets/versions/DocumentText.h"

namespace Halvexkit::Asset {

// A revision of a library that several games share.
struct ResPublicLibraryCommit {
    DocumentText CustomName, Res_Server_URL_Release, Res_Server_URL_Beta, Commit;

    // On the server that this build uses, or on the beta server with `forceBeta`.
    std::string GetVersionFileUrl(bool forceBeta) const { return Folder(forceBeta) + "/Version.10000.txt"; }
    std::string GetResServerURL(bool forceBeta) const { return Folder(forceBeta) + "/v10000_0_1"; }

private:
    std::string Folder(bool forceBeta) const;
};

}  // namespace Halvexkit::Asset
