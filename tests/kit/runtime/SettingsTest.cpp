#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitWorld.h"
#include "kit/runtime/settings/ConfigurationController.h"
#include "kit/runtime/settings/DebugConfigController.h"

namespace Halvexkit {

namespace {

using testing::HasSubstr;

template <class F> std::string FailureOf(F&& action) {
    try {
        action();
    } catch (const Engine::Error& error) {
        return error.what();
    }
    return "none";
}

TEST(Configuration, TheShippedOneServesEveryPartOfTheKit) {
    const KitWorld world;
    const ConfigurationController& settings = ConfigurationController::Instance();
    EXPECT_EQ(&ConfigurationController::Instance(), &settings);
    EXPECT_EQ(settings.APIServerTimeout(), 15);
    EXPECT_FALSE(settings.SocketIOEnabled());
    EXPECT_FALSE(settings.APIServerSecret().empty());
    EXPECT_EQ(settings.RijndaelKey().size(), 32u);
    EXPECT_EQ(settings.RijndaelIV().size(), 16u);
    EXPECT_NE(settings.PlayerIdOffset(), 0u);
    EXPECT_EQ(DebugConfigController::Instance().MaxEnergy(), 5);
}

TEST(Configuration, TheVersionChoosesTheServers) {
    const std::string servers =
        R"("API_Server_URL_Release": "https://release", "API_Server_URL_Beta": "https://beta",
           "API_Server_Secret_Release": "r", "API_Server_Secret_Beta": "b", "API_Server_Timeout_Release": 20,
           "Res_Server_URL_Release": "https://files/", "Res_Server_URL_Beta": "https://beta-files/" })";
    const auto expect = [&](const std::string& version, const std::string& url, const std::string& secret,
                            const std::string& files, int timeout) {
        const KitWorld world(R"({ "version": ")" + version + "\", " + servers);
        const ConfigurationController& settings = ConfigurationController::Instance();
        EXPECT_EQ(settings.APIServerURL(), url) << version;
        EXPECT_EQ(settings.APIServerSecret(), secret) << version;
        EXPECT_EQ(settings.ResServerURL(), files) << version;
        EXPECT_EQ(settings.APIServerTimeout(), timeout) << version;
    };
    expect("RELEASE", "https://release", "r", "https://files/", 20);
    expect("DEBUG", "https://beta", "b", "https://beta-files/", 15);
    expect("LOCAL", "https://beta", "b", "https://beta-files/", 15);
}

TEST(Configuration, AMissingSecretIsNamedWhenItIsNeeded) {
    const KitWorld world(R"({ "version": "RELEASE", "m_RijndaelKey": "c2hvcnQ=" })");
    const ConfigurationController& settings = ConfigurationController::Instance();
    EXPECT_THAT(FailureOf([&] { settings.APIServerSecret(); }), HasSubstr("API_Server_Secret_Release is missing"));
    EXPECT_THAT(FailureOf([&] { settings.AesKey(); }), HasSubstr("m_AesKey is missing"));
    EXPECT_THAT(FailureOf([&] { settings.RijndaelKey(); }), HasSubstr("m_RijndaelKey isn't 32 bytes"));
    EXPECT_THAT(FailureOf([&] { settings.RijndaelIV(); }), HasSubstr("m_RijndaelIV is missing"));
    EXPECT_THAT(FailureOf([&] { settings.PlayerIdOffset(); }), HasSubstr("m_PlayerIdOffset is missing"));
}

TEST(Configuration, SigningPasswordsDontShipAndNoSecretIsLogged) {
    for (const char* settings :
         {R"({ "AndroidKeyStorePass": "swordfish" })", R"({ "m_AesKey": 51015 })", R"({ "m_PlayerIdOffset": "51015" })",
          R"({ "version": "swordfish" })", "{\n\"m_AesKey\": \"swordfish\" \"x\" })"}) {
        const KitWorld world(settings);
        EXPECT_THAT(FailureOf([] { ConfigurationController::Instance(); }), HasSubstr("no valid")) << settings;
        EXPECT_FALSE(world.Lines().empty());
        EXPECT_FALSE(world.Logged("swordfish") || world.Logged("51015")) << settings;
        if (settings[1] == '\n') EXPECT_TRUE(world.Logged("line 2, column 2"));
    }
}

TEST(Configuration, ADeploymentsOwnFilesWin) {
    const KitWorld world(
        R"({ "API_Server_URL_Beta": "shipped", "API_Server_Secret_Beta": "shipped", "m_AesKey": "shipped" })");
    const std::string named = world.Folder() + "/deployment.json";
    for (const auto& [path, values] :
         {std::pair(world.Folder() + "/Settings/ConfigurationController.local.json",
                    R"({ "API_Server_Secret_Beta": "this machine's", "m_AesKey": "this machine's" })"),
          {named, R"({ "m_AesKey": "deployed" })"}}) {
        ASSERT_TRUE(Engine::Files::Write(path, values).Good);
    }
    setenv(ConfigurationController::DeploymentFileVariable, named.c_str(), 1);
    const ConfigurationController& settings = ConfigurationController::Instance();
    unsetenv(ConfigurationController::DeploymentFileVariable);
    EXPECT_EQ(settings.APIServerURL(), "shipped");
    EXPECT_EQ(settings.APIServerSecret(), "this machine's");
    EXPECT_EQ(settings.AesKey(), "deployed");
}

}  // namespace

}  // namespace Halvexkit
