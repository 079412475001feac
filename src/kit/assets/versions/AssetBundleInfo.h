#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "kit/assets/versions/DocumentText.h"

namespace Halvexkit::Asset {

enum class AssetState { NotExist, ExistInDownLoad };

// A bundle's entry in a version document.
struct AssetBundleInfo {
    DocumentText AssetBundleName;                      // its path below the download folder; also its key
    std::vector<std::string> DependenciesBundleNames;  // bundles that must be loaded first
    DocumentText HashString;                           // identifies the bundle's version; "" when it is unknown
    DocumentText Md5;                                  // digest of the file
    std::uint32_t Crc = 0;
    AssetState State = AssetState::NotExist;  // ExistInDownLoad: an updated app found it in the download folder
    bool FromOutside = false;                 // comes from a shared library, which uses these names:
    DocumentText AssetBundleNameOutside, AssetBundleGroupOutside, AssetBundlePathOutside;
};

}  // namespace Halvexkit::Asset
