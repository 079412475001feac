#include "kit/assets/settings/BundleGroup.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Text.h"

namespace Halvexkit::Asset {

namespace {

constexpr std::string_view Suffix = ".ab";

template <class F> std::vector<BundleState> Select(const std::vector<BundleState>& bundles, F belongs) {
    std::vector<BundleState> selected;
    std::ranges::copy_if(bundles, std::back_inserter(selected), belongs);
    return selected;
}

}  // namespace

std::string BundleState::LowerPath() const { return Engine::Utf16::ToLower(Path); }

std::vector<std::string> BundleGroup::GetBundlePaths(bool inside) const {
    std::vector<std::string> paths;
    for (const BundleState& bundle : Paths) {
        if (bundle.FromOutside != inside) paths.push_back(bundle.Path);
    }
    return paths;
}

std::vector<std::string> BundleGroup::GetInInitialPacketPaths(bool inside) const {
    std::vector<std::string> paths;
    for (const BundleState& bundle : Paths) {
        if (bundle.FromOutside != inside && bundle.InInitialPacket) paths.push_back(bundle.LowerPath());
    }
    return paths;
}

bool BundleGroup::IsInInitialPacket(std::string_view bundleName) const {
    if (bundleName.size() < Suffix.size()) throw Engine::Error("a bundle's name ends in \".ab\"");
    bundleName.remove_suffix(Suffix.size());
    const auto found = std::ranges::find(Paths, bundleName, &BundleState::LowerPath);
    return found != Paths.end() && found->InInitialPacket;
}

std::vector<BundleState> BundleGroup::GetOutsideBundles() const { return Select(Paths, &BundleState::FromOutside); }

std::vector<BundleState> BundleGroup::GetInInitialPacketOutsideBundles() const {
    return Select(Paths, [](const BundleState& bundle) { return bundle.FromOutside && bundle.InInitialPacket; });
}

const BundleState* BundleGroup::GetBundleByPathOutside(std::string_view bundleName) const {
    const auto found = std::ranges::find_if(Paths, [&](const BundleState& bundle) {
        return Engine::Utf16::ToLower(bundle.PathOutside) + std::string(Suffix) == bundleName;
    });
    return found != Paths.end() ? &*found : nullptr;
}

}  // namespace Halvexkit::Asset
