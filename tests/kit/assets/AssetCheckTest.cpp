#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "kit/assets/DeliveryKinds.h"
#include "kit/assets/DeliveryWorld.h"
#include "kit/assets/check/AssetCheck.h"
#include "kit/runtime/events/EventManager.h"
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

TEST_F(AssetCheckTest, TheCheckSucceedsWhenAllAssetsAreSound) {
    Device.Publish({{"ui/main.ab", Main}, {"fx/fire.ab", Fire}});
    EXPECT_THAT(Check(), AllOf(EndsWith("<color=#00FF00FF>success!!!</color>\n"), Not(HasSubstr("880000"))));
    EXPECT_EQ(Device.Downloaded("fx/fire.ab"), Fire);
}

TEST_F(AssetCheckTest, TheCheckListsAllFaultsAndEnds) {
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

TEST_F(AssetCheckTest, HiddenTapsOpenTheCheck) {
    Ashvane::AddDeliveryKinds();
    int entries = 0;
    EventManager::Instance().Subscribe<AssetCheckClearEvent>(
        Engine::BindClosure(Device, [&](const AssetCheckClearEvent&) { entries++; }));
    const auto bundle = Engine::Bundle::OpenBytes(
        Engine::PackBundle("way.ab", {{"Way", ".json", "template", R"({"name": "Way", "components": [
            {"kind": "EnterAssetCheck", "Left": "Left", "Right": "Right", "loopTime": 1}], "children": [
            {"name": "Left", "rect": {}, "components": [{"kind": "Button"}]},
            {"name": "Right", "rect": {}, "components": [{"kind": "Button"}]}]})"}}),
        "way.ab");
    const auto original = bundle->Load<Engine::Template>("Way");
    for (const int slips : {1, 0}) {
        Engine::SceneObject& way = Engine::Assets::Spawn(*original.Get());
        Device.World.Frame();
        const auto tap = [&](const char* button, int times) {
            for (int i = 0; i < times; i++) way.Child(button)->Get<Engine::Button>()->Clicked.Raise();
        };
        tap("Left", 5 + slips);
        tap("Right", 5);
        EXPECT_EQ(entries, 0) << "there is a second pass";
        tap("Right", 5);
        tap("Left", 5);
        EXPECT_EQ(entries, slips == 0 ? 1 : 0);
    }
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
