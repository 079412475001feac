#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

// A folder whose files make up one bundle. The bundle's name is this path in lower case, with ".ab" at the end.
struct BundleState {
    std::string Path;
    bool InInitialPacket = false;  // it comes with the app
    bool FromOutside = false;      // a shared library has it, under these names:
    std::string NameOutside, GroupOutside, PathOutside;

    std::string LowerPath() const;
};

// Bundles that are updated under one name.
struct BundleGroup {
    std::string GroupName, Version;
    int GroupIndex = 0;
    std::vector<BundleState> Paths;
    bool UpdateWholeAB = false;  // all of them, as soon as one is wanted

    // `inside`: our own, or those of libraries.
    std::vector<std::string> GetBundlePaths(bool inside) const;
    std::vector<std::string> GetInInitialPacketPaths(bool inside) const;  // in lower case
    bool IsInInitialPacket(std::string_view bundleName) const;            // throws for a name without ".ab"
    std::vector<BundleState> GetOutsideBundles() const;
    std::vector<BundleState> GetInInitialPacketOutsideBundles() const;
    const BundleState* GetBundleByPathOutside(std::string_view bundleName) const;
};

}  // namespace Halvexkit::Asset
