/*
 * Fills the settings from up to three files and checks secrets when they are asked for. Load calls
 * ReadValues for each file on the same object, so the order of the calls decides which value wins.
 * The accessors for secrets test their value first and end in Refuse when it is unusable; its
 * error holds the path of the settings and the setting's name, but not the value.
 */
#include "kit/runtime/settings/ConfigurationController.h"

#include <cstdlib>
#include <filesystem>

#include "engine/assets/AssetFile.h"
#include "engine/codec/Base64.h"
#include "engine/data/Read.h"
#include "kit/runtime/settings/BuiltInSettings.h"

DESCRIBE_ENUM(Halvexkit::VersionStatus, RELEASE, DEBUG, LOCAL);
DESCRIBE(Halvexkit::ConfigurationController, (), version, API_Config_Class_Name, API_Server_URL_Release,
         API_Server_Secret_Release, API_Server_Timeout_Release, API_Server_URL_Beta, API_Server_Secret_Beta,
         API_Server_Timeout_Beta, Socket_IO_Enabled, Res_Server_URL_Release, Res_Server_URL_Beta, AdjustEventTokens,
         SimulatesAds, AndroidKeyStoreUseConfiguration, AndroidKeyStorePath, AndroidKeyStorePass, AndroidKeyStoreAlias,
         AndroidKeyStoreAliasPass, m_AesKey, m_RC4Key, m_RijndaelKey, m_RijndaelIV, m_PlayerIdOffset,
         m_PluginsConfigKey, Tracker_Link_URL, ATT_State_URL, kUserPermissionLoginToken, kUserPermissionBasicInfo,
         kUserPermissionPublish, kUserPermissionFriendList, iOSAddPushNotification, iOSAddSignInWithApple, AESToolPath,
         UPDATE_URL, PrivacyPolicyURL, DebugBuildAppBundle, ReleaseBuildAppBundle);

namespace Halvexkit {

namespace {

[[noreturn]] void Refuse(const std::string& name, const std::string& why) {
    throw Engine::Error(std::string(ConfigurationController::ConfigurationControllerPath) + ": " + name + " " + why);
}

void Need(const std::string& value, const std::string& name) {
    if (value.empty()) Refuse(name, "is missing");
}

// Decodes a secret and insists on its exact length. For a count of 32, the Base64 text has 44
// characters with padding; text that can't be decoded is refused in the same way as a wrong
// length.
std::string Bytes(const std::string& base64, std::size_t count, const std::string& name) {
    Need(base64, name);
    const std::optional<std::string> bytes = Engine::Codec::FromBase64(base64);
    if (!bytes || bytes->size() != count) Refuse(name, "isn't " + std::to_string(count) + " bytes in Base64");
    return *bytes;
}

}  // namespace

const ConfigurationController& ConfigurationController::Instance() {
    return BuiltInSettings<ConfigurationController>(ConfigurationControllerPath);
}

void ConfigurationController::Load(const Engine::AssetFile& file, Engine::Faults& faults) {
    ReadValues(file, faults);
    std::filesystem::path own = file.Path();
    // Replaces the whole extension, so "ConfigurationController.json" becomes
    // "ConfigurationController.local.json" in the same folder.
    own.replace_extension(".local.json");
    std::error_code none;
    // With an error code, exists returns false instead of throwing, so a file that can't be
    // examined is skipped like an absent one.
    if (std::filesystem::exists(own, none)) ReadValues({own.string(), own.filename().string(), {}}, faults);
    const char* const named = std::getenv(DeploymentFileVariable);
    // An unset variable and an empty one both mean that there is no third file.
    if (named != nullptr && *named != 0) ReadValues({named, DeploymentFileVariable, {}}, faults);
}

void ConfigurationController::ReadValues(const Engine::AssetFile& file, Engine::Faults& faults) {
    // Faults of this file are collected apart from those of earlier files, so that the test before
    // Read concerns this file alone.
    Engine::Faults found{.OnlyWhere = true};  // they are logged
    const Engine::Json tree = file.Tree(found);
    for (const char* password : {"AndroidKeyStorePass", "AndroidKeyStoreAliasPass"}) {
        // An absent, null or empty password is accepted, so the keys may stay in the file as
        // blanks.
        if (!tree[password].IsNull() && tree[password] != Engine::Json(""))
            faults.Add(tree, std::string(password) + " must not ship");
    }
    if (!found) Engine::Read(tree, *this, found);
    faults.Texts.insert(faults.Texts.end(), found.Texts.begin(), found.Texts.end());
}

const std::string& ConfigurationController::APIServerSecret() const {
    // DEBUG and LOCAL both take the beta secret. The name passed to Need follows the same choice,
    // so the error points to the setting that has to be filled in.
    const std::string& secret = Release() ? API_Server_Secret_Release : API_Server_Secret_Beta;
    Need(secret, Release() ? "API_Server_Secret_Release" : "API_Server_Secret_Beta");
    return secret;
}

const std::string& ConfigurationController::AesKey() const {
    Need(m_AesKey, "m_AesKey");
    return m_AesKey;
}

const std::string& ConfigurationController::PluginsConfigKey() const {
    constexpr std::size_t Length = 16;
    if (m_PluginsConfigKey.size() != Length) Refuse("m_PluginsConfigKey", "isn't 16 characters long");
    return m_PluginsConfigKey;
}

std::string ConfigurationController::RijndaelKey() const { return Bytes(m_RijndaelKey, 32, "m_RijndaelKey"); }

std::string ConfigurationController::RijndaelIV() const { return Bytes(m_RijndaelIV, 16, "m_RijndaelIV"); }

std::uint64_t ConfigurationController::PlayerIdOffset() const {
    // The member is optional so that an offset of 0 counts as set and only an absent one is
    // refused.
    if (!m_PlayerIdOffset) Refuse("m_PlayerIdOffset", "is missing");
    return *m_PlayerIdOffset;
}

}  // namespace Halvexkit
