#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "kit/assets/versions/DocumentText.h"

namespace Halvexkit::Asset {

enum class AssetState { NotExist, ExistInDownLoad };

// What a version document knows of one bundle.
struct AssetBundleInfo {
    DocumentText AssetBundleName;                      // its file below the download folder; also its key
    std::vector<std::string> DependenciesBundleNames;  // which are loaded before it
    DocumentText HashString;                           // equal in two documents: the same bundle
    DocumentText Md5;                                  // of the file
    std::uint32_t Crc = 0;
    AssetState State = AssetState::NotExist;  // a newer app found it in the download folder
    bool FromOutside = false;                 // a shared library has it, under these names:
    DocumentText AssetBundleNameOutside, AssetBundleGroupOutside, AssetBundlePathOutside;
};

}  // namespace Halvexkit::Asset
