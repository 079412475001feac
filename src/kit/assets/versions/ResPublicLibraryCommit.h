#pragma once

#include <string>

#include "kit/assets/versions/DocumentText.h"

namespace Halvexkit::Asset {

// A library that several games share, at one of its revisions.
struct ResPublicLibraryCommit {
    DocumentText CustomName, Res_Server_URL_Release, Res_Server_URL_Beta, Commit;

    // Of the servers that this build talks to, unless `forceBeta`.
    std::string GetVersionFileUrl(bool forceBeta) const { return Folder(forceBeta) + "/Version.10000.txt"; }
    std::string GetResServerURL(bool forceBeta) const { return Folder(forceBeta) + "/v10000_0_1"; }

private:
    std::string Folder(bool forceBeta) const;
};

}  // namespace Halvexkit::Asset
