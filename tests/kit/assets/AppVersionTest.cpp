#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/codec/Ciphers.h"
#include "kit/assets/versions/VersionManager.h"
#include "kit/protocol/schema/others.pb.h"
#include "kit/runtime/device/HalvexNativeBridge.h"
#include "kit/services/ServicesWorld.h"

namespace Halvexkit::Asset {
namespace {

using testing::ElementsAre, testing::IsEmpty;
using enum AppUpdateResult;

class AppVersionTest : public testing::Test {
protected:
    AppVersionTest() {
        Device.Servers.Answer = [this](const Engine::HttpRequest&) {
            Network::API::Protocol::SGetConfig reply;
            reply.mutable_config()->set_json(Configuration);
            return Engine::HttpReply{200, Engine::Codec::Rc4("secret", reply.SerializeAsString()), {{"x-errno", "0"}}};
        };
        Device.World.Run(0.1f);
    }
    void Ask(float nextWaitTimeWhenForce = 0) {
        Answers.clear();
        VersionManager::Instance().CheckAppVersion(
            Engine::BindClosure(Device, [this](AppUpdateResult result) { Answers.push_back(result); }),
            nextWaitTimeWhenForce);
    }
    void AskAnew(float nextWaitTimeWhenForce = 0) {
        VersionManager::Instance().EndProtect();  // lets the next call ask the server again, as on another day
        Ask(nextWaitTimeWhenForce);
    }

    KitRun<Engine::RecordingTransport> Device;
    std::string Configuration;
    std::vector<AppUpdateResult> Answers;
};

TEST_F(AppVersionTest, TheServerSaysHowOldAnAppMayBe) {
    const int present = HalvexNativeBridge::AndroidVersionCode();
    const std::string same = std::to_string(present), newer = std::to_string(present + 1);
    const std::pair<std::string, AppUpdateResult> cases[] = {
        {R"({"google": )" + same + "}", Newest},
        {R"({"google": )" + newer + "}", Suggested},
        {R"({"google": ")" + newer + R"(", "force": {"google": "true"}})", Force},
        {R"({"google": )" + newer + R"(, "force": {"google": "perhaps"}})", Suggested},
        {R"({"google": ")" + newer + R"( or so"})", Newest},
        {"{}", Newest},
    };
    for (const auto& [configuration, result] : cases) {
        Configuration = configuration;
        AskAnew();
        Device.World.Run(0.2f);
        EXPECT_EQ(Answers.size(), 1) << "the last answer, since nobody waits for this one";
        Ask();
        EXPECT_THAT(Answers, ElementsAre(result)) << configuration;
    }
}

TEST_F(AppVersionTest, AnAppThatMustBeUpdatedWaitsForTheServerAtTheNextCheck) {
    Configuration = R"({"google": 99999999, "force": {"google": true}})";
    AskAnew(5);
    Device.World.Run(0.2f);
    const std::size_t sent = Device.Servers.Sent.size();
    Ask();
    EXPECT_THAT(Answers, ElementsAre(Force)) << "known for today";
    EXPECT_EQ(Device.Servers.Sent.size(), sent);

    Device.Servers.Hold = true;
    AskAnew();
    Device.World.Run(4.5f);
    EXPECT_THAT(Answers, IsEmpty());
    Device.World.Run(1);
    EXPECT_THAT(Answers, ElementsAre(Force)) << "the last answer counts meanwhile";
    Configuration = "{}";
    Device.Servers.Release();
    Device.World.Run(0.2f);
    EXPECT_THAT(Answers, ElementsAre(Force)) << "nobody is answered twice";
    Ask();
    EXPECT_THAT(Answers, ElementsAre(Newest));
}

}  // namespace
}  // namespace Halvexkit::Asset
