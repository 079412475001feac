#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/assets/AssetAddress.h"
#include "kit/assets/settings/BundleGroup.h"

namespace Halvexkit::Asset {

// What a deployment decides about delivered assets: which bundles there are, and which come with the app. It stands in
// "Settings/AssetConfigController.json" of the built-in resources.
class AssetConfigController : public Engine::Asset {
public:
    static constexpr const char* AssetConfigPath = "Settings/AssetConfigController";

    static const AssetConfigController& Instance();

    // Whether assets come from bundles. The loader switches it on when it comes to life.
    static bool BundlesInUse();
    static void UseBundles();

    std::string RootVersion = "v1_0_0", IOSRootVersion = "v1_0_0";
    std::string VersionCode = "1", IOSVersionCode = "1";  // names the version document on the server
    bool UseAssetBundle = false, CopyBundleToDownloadPath = false;
    bool ResPubLibraryUseAssetBundle = true;
    std::vector<BundleGroup> Groups;
    std::vector<std::string> ActivityResPaths;  // folders that are delivered in another way
    // For a deployment's own code.
    Engine::AssetAddress ProjectPretreatmentDelegate;  // a `PretreatmentStreamDelegate`
    std::string EnhancedEncryptionSecret;

    bool LocalMode() const { return CopyBundleToDownloadPath; }
    bool BundleMode() const { return !CopyBundleToDownloadPath || UseAssetBundle; }
    bool IsPathsNoRepetition() const;

    std::string Text() const;  // as the file has it

    void Load(const Engine::AssetFile& file, Engine::Faults& faults) override;
};

}  // namespace Halvexkit::Asset
