#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

// A folder whose files are packed into one bundle. The bundle's name is this path in lower case, plus ".ab".
struct BundleState {
    std::string Path;
    bool InInitialPacket = false;  // ships with the app
    bool FromOutside = false;      // comes from a shared library, which uses these names:
    std::string NameOutside, GroupOutside, PathOutside;

    std::string LowerPath() const;
};

// A named group of bundles.
struct BundleGroup {
    std::string GroupName, Version;
    int GroupIndex = 0;
    std::vector<BundleState> Paths;
    bool UpdateWholeAB = false;  // updates all bundles of the group together

    // `inside`: true for the app's own bundles, false for those of shared libraries.
    std::vector<std::string> GetBundlePaths(bool inside) const;
    std::vector<std::string> GetInInitialPacketPaths(bool inside) const;  // in lower case
    bool IsInInitialPacket(std::string_view bundleName) const;            // throws for a name without ".ab"
    std::vector<BundleState> GetOutsideBundles() const;
    std::vector<BundleState> GetInInitialPacketOutsideBundles() const;
    const BundleState* GetBundleByPathOutside(std::string_view bundleName) const;
};

}  // namespace Halvexkit::Asset
