#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/data/Describe.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// Which set of servers a build talks to. LOCAL takes the beta values too.
enum class VersionStatus { RELEASE, DEBUG, LOCAL };

// All settings of the kit that a deployment decides, secrets included. They stand in
// "Settings/ConfigurationController.json" of the built-in resources. Values of "ConfigurationController.local.json"
// beside it win over these, and those of the file that the environment names win over both. Code that needs a missing
// secret gets an error that names it. Secrets are never logged.
class ConfigurationController : public Engine::Asset {
public:
    static constexpr const char* ConfigurationControllerPath = "Settings/ConfigurationController";
    static constexpr const char* DeploymentFileVariable = "HALVEXKIT_SETTINGS";

    static const ConfigurationController& Instance();

    VersionStatus version = VersionStatus::DEBUG;
    std::string API_Config_Class_Name;  // the endpoint table to load; all of them when empty
    std::string API_Server_URL_Release, API_Server_URL_Beta;
    int API_Server_Timeout_Release = 15, API_Server_Timeout_Beta = 15;  // seconds
    bool Socket_IO_Enabled = false;
    std::string Res_Server_URL_Release, Res_Server_URL_Beta;  // with a slash at the end
    std::vector<std::string> AdjustEventTokens;               // of the tracked events, in the order of their list
    std::string Tracker_Link_URL;                             // before a tracker's token; with a slash at the end
    std::string ATT_State_URL;                                // of the state of the consent to tracking

    bool SimulatesAds = false;  // shows pages that say what they are in place of the networks' ads

    // What a social login asks for.
    bool kUserPermissionLoginToken = true, kUserPermissionBasicInfo = true;
    bool kUserPermissionPublish = false, kUserPermissionFriendList = true;

    // For the tools that build the phone's packages; the running game doesn't read them. Passwords must not ship: an
    // asset that holds one doesn't load.
    bool AndroidKeyStoreUseConfiguration = false;
    std::string AndroidKeyStorePath, AndroidKeyStorePass, AndroidKeyStoreAlias, AndroidKeyStoreAliasPass;
    bool iOSAddPushNotification = false, iOSAddSignInWithApple = false;
    std::string AESToolPath, UPDATE_URL, PrivacyPolicyURL;
    bool DebugBuildAppBundle = false, ReleaseBuildAppBundle = false;

    // The values of the chosen set.
    const std::string& APIServerURL() const { return Release() ? API_Server_URL_Release : API_Server_URL_Beta; }
    int APIServerTimeout() const { return Release() ? API_Server_Timeout_Release : API_Server_Timeout_Beta; }
    const std::string& ResServerURL() const { return Release() ? Res_Server_URL_Release : Res_Server_URL_Beta; }
    bool BuildAppBundle() const { return Release() ? ReleaseBuildAppBundle : DebugBuildAppBundle; }
    const std::string& APIConfigClassName() const { return API_Config_Class_Name; }
    bool SocketIOEnabled() const { return Socket_IO_Enabled; }

    // Secrets. These throw when the deployment has none.
    const std::string& APIServerSecret() const;   // key of the transport's bodies, salt of the login's checksum
    const std::string& AesKey() const;            // of AESUtils: 16, 24 or 32 bytes
    std::string RijndaelKey() const;              // of what is stored on this device: 32 bytes
    std::string RijndaelIV() const;               // 16 bytes
    std::uint64_t PlayerIdOffset() const;         // between a player's id and the one that is shown
    const std::string& PluginsConfigKey() const;  // of the settings of outside services: 16 characters

    void Load(const Engine::AssetFile& file, Engine::Faults& faults) override;

private:
    DESCRIBED(ConfigurationController);

    void ReadValues(const Engine::AssetFile& file, Engine::Faults& faults);
    bool Release() const { return version == VersionStatus::RELEASE; }

    std::string API_Server_Secret_Release, API_Server_Secret_Beta;
    std::string m_AesKey, m_RC4Key;           // the second one isn't read by the running game
    std::string m_RijndaelKey, m_RijndaelIV;  // as Base64
    std::optional<std::uint64_t> m_PlayerIdOffset;
    std::string m_PluginsConfigKey;
};

}  // namespace Halvexkit
