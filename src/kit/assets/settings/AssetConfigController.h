#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/assets/AssetAddress.h"
#include "kit/assets/settings/BundleGroup.h"

namespace Halvexkit::Asset {

// A deployment's settings for delivered assets: the bundles, and which of them ship with the app. Read from
// "Settings/AssetConfigController.json" in the built-in resources.
class AssetConfigController : public Engine::Asset {
public:
    static constexpr const char* AssetConfigPath = "Settings/AssetConfigController";

    static const AssetConfigController& Instance();

    // Whether assets are loaded from bundles. ResourcesManager turns it on in its OnWake.
    static bool BundlesInUse();
    static void UseBundles();

    std::string RootVersion = "v1_0_0", IOSRootVersion = "v1_0_0";
    std::string VersionCode = "1", IOSVersionCode = "1";  // part of the name of the server's version document
    bool UseAssetBundle = false, CopyBundleToDownloadPath = false;
    bool ResPubLibraryUseAssetBundle = true;
    std::vector<BundleGroup> Groups;
    std::vector<std::string> ActivityResPaths;  // folders that aren't delivered in bundles
    // For the deployment's own code.
    Engine::AssetAddress ProjectPretreatmentDelegate;  // a `PretreatmentStreamDelegate`
    std::string EnhancedEncryptionSecret;

    bool LocalMode() const { return CopyBundleToDownloadPath; }
    bool BundleMode() const { return !CopyBundleToDownloadPath || BundlesInUse(); }
    bool IsPathsNoRepetition() const;

    std::string Text() const;  // in the format of the file

    void Load(const Engine::AssetFile& file, Engine::Faults& faults) override;
};

}  // namespace Halvexkit::Asset
