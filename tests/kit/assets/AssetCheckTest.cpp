#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/ui/Text.h"
#include "kit/assets/DeliveryWorld.h"
#include "kit/assets/check/AssetCheck.h"
#include "support/PackBundle.h"

namespace Halvexkit::Asset {
namespace {

using testing::AllOf, testing::EndsWith, testing::HasSubstr, testing::Not;

std::string Pack(const std::string& name, const std::string& object) {
    return Engine::PackBundle(name, {{"Thing", ".json", "template", object}, {"Word", ".txt", "text", "hello"}});
}

class AssetCheckTest : public testing::Test {
protected:
    std::string Check() {
        const Engine::Ref<Engine::Text> text = &Engine::CreateWidget("Log").Add<Engine::Text>();
        Engine::SceneObject& object = Engine::CreateObject("Check");
        object.Add<AssetCheck>().text = text;
        Device.RunUntil([&] { return text->Content.find("!!!") != std::string::npos; });
        return text->Content;
    }

    const std::string Main = Pack("ui/main.ab", R"({"name": "Main"})"),
                      Fire = Pack("fx/fire.ab", R"({"name": "Fire"})");
    DeliveryWorld Device{{}, "app1", {{"ui/main.ab", Main}}};
};

TEST_F(AssetCheckTest, ItEndsGreenWhenAllIsWell) {
    Device.Publish({{"ui/main.ab", Main}, {"fx/fire.ab", Fire}});
    EXPECT_THAT(Check(), AllOf(EndsWith("<color=#00FF00FF>success!!!</color>\n"), Not(HasSubstr("880000"))));
    EXPECT_EQ(Device.Downloaded("fx/fire.ab"), Fire);
}

TEST_F(AssetCheckTest, ItNamesAllThatIsWrongAndEndsAllTheSame) {
    Device.Publish({{"fx/fire.ab", Fire}, {"fx/ice.ab", "no bundle"}, {"fx/odd.ab", Pack("fx/odd.ab", "{")}});
    Device.Files.erase("v1/fx/fire.ab");
    DeliveryWorld::Write(Engine::Files::Folder::Streaming, "android/ui/main.ab", "changed");
    EXPECT_THAT(
        Check(),
        AllOf(HasSubstr("ui/main.ab md5 not equal version record"),
              HasSubstr("can not download : http://127.0.0.1/res/android/v1/fx/fire.ab"),
              HasSubstr("can not load bundle file : fx/fire.ab"), HasSubstr("can not load bundle file : fx/ice.ab"),
              HasSubstr("null in bundle load : fx/odd.ab"), EndsWith("<color=#880000FF>fail!!!</color>\n")));
    Device.Files.clear();
    EXPECT_THAT(Check(), AllOf(HasSubstr("Unexpected response from server: "), EndsWith("fail!!!</color>\n")));
}

TEST(CheckLogTest, ARefreshingLineReplacesOnlyOneOfItsKind) {
    CheckLog log;
    log.Add("0%", false);
    for (const char* const line : {"10%", "20%"}) log.Add(line, true);
    log.Add("failed", false);
    for (const char* const line : {"30%", "40%"}) log.Add(line, true);
    EXPECT_EQ(log.Text(), "0%\n20%\nfailed\n40%\n");
}

}  // namespace
}  // namespace Halvexkit::Asset
