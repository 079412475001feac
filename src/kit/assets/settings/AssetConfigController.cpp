#include "kit/assets/settings/AssetConfigController.h"

#include <set>

#include "engine/assets/AssetFile.h"
#include "engine/assets/AssetReferences.h"
#include "engine/base/PerWorld.h"
#include "kit/assets/settings/DescribeBundleGroup.h"
#include "kit/runtime/settings/BuiltInSettings.h"

DESCRIBE(Halvexkit::Asset::AssetConfigController, (), RootVersion, IOSRootVersion, VersionCode, IOSVersionCode,
         UseAssetBundle, CopyBundleToDownloadPath, ResPubLibraryUseAssetBundle, Groups, ActivityResPaths,
         ProjectPretreatmentDelegate, EnhancedEncryptionSecret);

namespace Halvexkit::Asset {

namespace {

struct BundleSwitch {
    bool IsOn = false;
};

}  // namespace

const AssetConfigController& AssetConfigController::Instance() {
    return BuiltInSettings<AssetConfigController>(AssetConfigPath);
}

bool AssetConfigController::BundlesInUse() {
    return Engine::PerWorld<BundleSwitch>().IsOn || Instance().UseAssetBundle;
}

void AssetConfigController::UseBundles() { Engine::PerWorld<BundleSwitch>().IsOn = true; }

bool AssetConfigController::IsPathsNoRepetition() const {
    std::set<std::string> seen;
    for (const BundleGroup& group : Groups) {
        for (const BundleState& bundle : group.Paths) {
            if (!seen.insert(bundle.Path).second) return false;
        }
    }
    return true;
}

std::string AssetConfigController::Text() const { return Engine::Write(*this).Text(2) + "\n"; }

void AssetConfigController::Load(const Engine::AssetFile& file, Engine::Faults& faults) {
    Engine::Read(file.Tree(faults), *this, faults);
}

}  // namespace Halvexkit::Asset
