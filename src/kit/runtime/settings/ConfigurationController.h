#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/data/Describe.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// The set of servers that a build uses. LOCAL uses the beta values, too.
enum class VersionStatus { RELEASE, DEBUG, LOCAL };

// A deployment's settings for the kit, including its secrets. They are read from three files, of which later ones
// override earlier ones: "Settings/ConfigurationController.json" of the built-in resources,
// "ConfigurationController.local.json" beside it, and the file that the environment variable HALVEXKIT_SETTINGS names.
// Reading a missing secret throws an error that names it. Secrets are never logged.
class ConfigurationController : public Engine::Asset {
public:
    static constexpr const char* ConfigurationControllerPath = "Settings/ConfigurationController";
    static constexpr const char* DeploymentFileVariable = "HALVEXKIT_SETTINGS";

    static const ConfigurationController& Instance();

    VersionStatus version = VersionStatus::DEBUG;
    std::string API_Config_Class_Name;  // the table of endpoints to load; empty: all tables
    std::string API_Server_URL_Release, API_Server_URL_Beta;
    int API_Server_Timeout_Release = 15, API_Server_Timeout_Beta = 15;  // seconds
    bool Socket_IO_Enabled = false;
    std::string Res_Server_URL_Release, Res_Server_URL_Beta;  // with a slash at the end
    std::vector<std::string> AdjustEventTokens;               // in the order of `AddTrackedEvents`
    std::string Tracker_Link_URL;                             // a tracker's token is appended; ends with a slash
    std::string ATT_State_URL;                                // gives the state of the consent to tracking

    bool SimulatesAds = false;  // shows simulated ads in place of the networks' ads

    // The permissions that a social login requests.
    bool kUserPermissionLoginToken = true, kUserPermissionBasicInfo = true;
    bool kUserPermissionPublish = false, kUserPermissionFriendList = true;

    // For the tools that build the phone's packages; the running game doesn't use them. Passwords must not be shipped:
    // the settings can't be loaded when they contain one.
    bool AndroidKeyStoreUseConfiguration = false;
    std::string AndroidKeyStorePath, AndroidKeyStorePass, AndroidKeyStoreAlias, AndroidKeyStoreAliasPass;
    bool iOSAddPushNotification = false, iOSAddSignInWithApple = false;
    std::string AESToolPath, UPDATE_URL, PrivacyPolicyURL;
    bool DebugBuildAppBundle = false, ReleaseBuildAppBundle = false;

    // The values for the `version` of this build.
    const std::string& APIServerURL() const { return Release() ? API_Server_URL_Release : API_Server_URL_Beta; }
    int APIServerTimeout() const { return Release() ? API_Server_Timeout_Release : API_Server_Timeout_Beta; }
    const std::string& ResServerURL() const { return Release() ? Res_Server_URL_Release : Res_Server_URL_Beta; }
    bool BuildAppBundle() const { return Release() ? ReleaseBuildAppBundle : DebugBuildAppBundle; }
    const std::string& APIConfigClassName() const { return API_Config_Class_Name; }
    bool SocketIOEnabled() const { return Socket_IO_Enabled; }

    // Secrets. These throw when the deployment has none.
    const std::string& APIServerSecret() const;   // encrypts requests and replies; salt of the login's checksum
    const std::string& AesKey() const;            // for AESUtils: 16, 24 or 32 bytes
    std::string RijndaelKey() const;              // for values stored on this device: 32 bytes
    std::string RijndaelIV() const;               // 16 bytes
    std::uint64_t PlayerIdOffset() const;         // added to a player's id where players see it
    const std::string& PluginsConfigKey() const;  // for the settings of outside services: 16 characters

    void Load(const Engine::AssetFile& file, Engine::Faults& faults) override;

private:
    DESCRIBED(ConfigurationController);

    void ReadValues(const Engine::AssetFile& file, Engine::Faults& faults);
    bool Release() const { return version == VersionStatus::RELEASE; }

    std::string API_Server_Secret_Release, API_Server_Secret_Beta;
    std::string m_AesKey, m_RC4Key;           // the running game doesn't use the second one
    std::string m_RijndaelKey, m_RijndaelIV;  // as Base64
    std::optional<std::uint64_t> m_PlayerIdOffset;
    std::string m_PluginsConfigKey;
};

}  // namespace Halvexkit
