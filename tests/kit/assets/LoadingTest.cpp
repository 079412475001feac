#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/assets/DataAssets.h"
#include "engine/assets/Model.h"
#include "engine/assets/Template.h"
#include "engine/device/Machine.h"
#include "engine/loop/Time.h"
#include "engine/render/Sprite.h"
#include "kit/assets/DeliveryWorld.h"
#include "kit/assets/loading/QualityManager.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "kit/assets/loading/TableManager.h"
#include "kit/assets/settings/AssetConfigController.h"
#include "kit/assets/settings/AtlasConfigController.h"
#include "kit/runtime/events/EventManager.h"
#include "support/PackBundle.h"

namespace Demo::Config {

struct ItemTable : Halvexkit::TableBase {
    int Id = 0;
    std::string Name;
    int GetID() const override { return Id; }
};

}  // namespace Demo::Config
DESCRIBE(Demo::Config::ItemTable, (), Id, Name);

namespace Halvexkit::Asset {
namespace {

using testing::AllOf, testing::ElementsAre, testing::Field;
using Text = Engine::Held<Engine::TextAsset>;

class LoadingTest : public testing::Test {
protected:
    LoadingTest() { Versions().GetLocalVersion()->ResGroups.clear(); }

    static VersionManager& Versions() { return VersionManager::Instance(); }
    static ResourcesManager& Resources() { return ResourcesManager::Instance(); }
    // Writes a bundle into the download folder, with one text asset "Word".
    static void Bring(const std::string& name, const std::string& text, const std::vector<std::string>& needs = {}) {
        Write(name, {{"Word", ".txt", "text", text}}, needs);
    }
    static void Write(const std::string& name, const std::vector<Engine::PackedFile>& files,
                      const std::vector<std::string>& needs = {}) {
        DeliveryWorld::Write(Engine::Files::Folder::Persistent, "DownLoad/android/" + name,
                             Engine::PackBundle(name, files, needs));
        List(name, needs);
    }
    static void List(const std::string& name, const std::vector<std::string>& needs = {}) {
        auto group = std::make_shared<VersionItemInfo>();
        group->Add(name, {.AssetBundleName = name, .DependenciesBundleNames = needs});
        Versions().GetLocalVersion()->Refresh("Base", group);
    }
    std::vector<std::string> LoadAsync(const std::vector<std::string>& names) {
        std::vector<std::string> answers;
        for (const std::string& name : names) {
            Resources().LoadResourceAsync<Engine::TextAsset>(name, Engine::BindClosure(Device, [&](const Text& text) {
                                                                 answers.push_back(text ? text->Bytes : "none");
                                                             }));
        }
        EXPECT_TRUE(Device.RunUntil([&] { return answers.size() == names.size(); }));
        Device.World.Run(0.1f);
        EXPECT_EQ(answers.size(), names.size()) << "nobody is called twice";
        return answers;
    }

    DeliveryWorld Device;
};

TEST_F(LoadingTest, AnAssetIsLoadedByItsPathAndRemembered) {
    Bring("ui/words.ab", "old");
    const Text old = Resources().LoadResource<Engine::TextAsset>("UI\\Words\\WORD");
    ASSERT_TRUE(old);
    EXPECT_EQ(old->Bytes, "old");
    EXPECT_EQ(Resources().LoadResource<Engine::TextAsset>("ui/words/word").Get(), old.Get());
    // Each failed load uses the bundle once more; the new file below must close it all the same.
    for (int i = 0; i < 2; i++) {
        EXPECT_FALSE(Resources().LoadResource<Engine::Sprite>("ui/words/word"));
    }
    EXPECT_FALSE(Resources().LoadResource<Engine::TextAsset>("ui/nothing/word"));

    Bring("ui/words.ab", "released");
    Resources().Clear();
    EXPECT_EQ(Resources().LoadResource<Engine::TextAsset>("UI/Words/Word")->Bytes, "released");
    Bring("ui/words.ab", "again");
    for (int use = 0; use < 2; use++) Resources().ReleaseRes("UI/Words/Word");
    EXPECT_EQ(Resources().LoadResource<Engine::TextAsset>("UI/Words/Word")->Bytes, "again");

    // After a new file has arrived, assets in use stay as they are, and new loads get the new content.
    Bring("ui/words.ab", "new");
    EventManager::Instance().Trigger<DownloadFileEvent>().Data("ui/words.ab", "finish", 1, "").Trigger();
    Resources().RemoveCacheByPath("ui/words/word");
    EXPECT_EQ(Resources().LoadResource<Engine::TextAsset>("ui/words/word")->Bytes, "new");
    EXPECT_EQ(old->Bytes, "old");
}

TEST_F(LoadingTest, UnusedBundlesAreClosedAfterAWhile) {
    Bring("b.ab", "needed");
    Bring("a.ab", "first", {"b.ab"});
    Resources().LoadResource<Engine::TextAsset>("a/word");
    EXPECT_TRUE(Resources().AssetBundleCache().CheckAssetBundleExists("b.ab"));
    Device.World.Run(21);
    EXPECT_FALSE(Resources().AssetBundleCache().CheckAssetBundleExists("a.ab"));
    EXPECT_FALSE(Resources().AssetBundleCache().CheckAssetBundleExists("b.ab"));
    EXPECT_EQ(LoadAsync({"a/word"}), std::vector<std::string>{"first"});
}

TEST_F(LoadingTest, ABundleStaysOpenUntilEveryUseIsGivenBack) {
    Bring("a.ab", "first");
    Resources().LoadResource<Engine::TextAsset>("a/word");
    OnMemoryAssetBundleManager& bundles = Resources().AssetBundleCache();
    for (int use = 0; use < 2; use++) EXPECT_NE(bundles.GetAssetBundle("a.ab"), nullptr);
    Device.World.Run(21);  // by now the load has released the bundle
    EXPECT_TRUE(bundles.CheckAssetBundleExists("a.ab"));
    bundles.Unload("a.ab");
    EXPECT_FALSE(bundles.CheckAssetBundleExists("a.ab"));
}

TEST_F(LoadingTest, AnAssetIsRememberedForTwoMinutes) {
    Bring("a.ab", "old");
    Resources().LoadResource<Engine::TextAsset>("a/word");
    Bring("a.ab", "new");
    for (const auto& [seconds, text] : {std::pair(119.0f, "old"), std::pair(2.0f, "new")}) {
        Device.World.Run(seconds, 0.5f);
        // Loading an unknown asset first removes expired ones.
        Resources().LoadResource<Engine::TextAsset>("unlisted/word");
        EXPECT_EQ(Resources().LoadResource<Engine::TextAsset>("a/word")->Bytes, text);
    }
}

TEST_F(LoadingTest, ALoaderReportsWhetherItsBundleIsOpen) {
    Bring("a.ab", "first");
    std::vector<const AssetBundleAsyncLoader*> told;
    const auto tell = Engine::BindClosure(Device, [&](AssetBundleAsyncLoader* loader) { told.push_back(loader); });
    const AssetBundleAsyncLoader* const loader = Resources().LoadAssetBundleAsync("A.ab", tell);
    EXPECT_EQ(Resources().LoadAssetBundleAsync("unlisted.ab", tell), nullptr);
    EXPECT_TRUE(Device.RunUntil([&] { return loader->IsComplete(); }));
    EXPECT_THAT(told, ElementsAre(nullptr, loader));
    EXPECT_EQ(loader->AssetBundle()->Name(), "a.ab");
    Resources().Clear();
    EXPECT_EQ(loader->AssetBundle(), nullptr);
}

TEST_F(LoadingTest, ANewerBundleOpensItsNewDependencies) {
    Bring("a.ab", "first");
    Bring("b.ab", "needed");
    EXPECT_EQ(LoadAsync({"a/word"}), std::vector<std::string>{"first"});
    Bring("a.ab", "second", {"b.ab"});
    EventManager::Instance().Trigger<DownloadFileEvent>().Data("a.ab", "finish", 1, "").Trigger();
    Resources().RemoveCacheByPath("a/word");
    EXPECT_EQ(LoadAsync({"a/word"}), std::vector<std::string>{"second"});
    EXPECT_TRUE(Resources().AssetBundleCache().CheckAssetBundleExists("b.ab"));
}

TEST_F(LoadingTest, EveryRequestIsAnsweredAlsoForMissingAndCircularBundles) {
    Bring("a.ab", "first", {"b.ab", "missing.ab"});
    Bring("b.ab", "second");
    List("missing.ab");
    Bring("loop1.ab", "x", {"loop2.ab"});
    Bring("loop2.ab", "y", {"loop1.ab"});
    EXPECT_THAT(LoadAsync({"a/word", "a/word", "b/word"}), testing::UnorderedElementsAre("first", "first", "second"));
    EXPECT_THAT(LoadAsync({"missing/word", "unlisted/word", "a/nothing"}), ElementsAre("none", "none", "none"));
    EXPECT_THAT(LoadAsync({"loop1/word", "loop2/word"}), ElementsAre("none", "none"));
    EXPECT_TRUE(Resources().LoadResource<Engine::TextAsset>("loop1/word"));
    EXPECT_THAT(LoadAsync({"loop2/word"}), ElementsAre("y")) << "who can't wait opens them, and then they are there";
    Resources().Clear();
    Bring("beside.ab", "z", {"loop1.ab"});
    EXPECT_THAT(LoadAsync({"beside/word"}), ElementsAre("z")) << "it needs nobody who needs it";
    Bring("missing.ab", "here now");
    EXPECT_THAT(LoadAsync({"missing/word"}), ElementsAre("here now"));
    Resources().Clear();
    EXPECT_THAT(LoadAsync({"b/word"}), ElementsAre("second"));
}

TEST_F(LoadingTest, ClosedDependenciesAreOpenedAgain) {
    Write("light.ab", {{"Flame", ".template", "template", R"({"name": "Flame"})"}});
    const std::string lamp = R"({"name": "Lamp", "children": [{"template": "Flame"}]})";
    Write("lamps.ab", {{"One", ".template", "template", lamp}, {"Two", ".template", "template", lamp}}, {"light.ab"});
    const auto hasFlame = [](const Engine::Held<Engine::Template>& loaded) {
        return loaded && loaded->Original().Child("Flame") != nullptr;
    };
    EXPECT_TRUE(hasFlame(Resources().LoadResource<Engine::Template>("lamps/one")));
    Resources().AssetBundleCache().Unload("light.ab", true);
    std::vector<bool> flames;
    Resources().LoadResourceAsync<Engine::Template>(
        "lamps/two", Engine::BindClosure(Device, [&](const Engine::Held<Engine::Template>& loaded) {
            flames.push_back(hasFlame(loaded));
        }));
    EXPECT_TRUE(Device.RunUntil([&] { return !flames.empty(); }));
    EXPECT_THAT(flames, ElementsAre(true));
}

TEST_F(LoadingTest, WhatLackedABundleIsLoadedAgainWhenTheBundleHasArrived) {
    Write("lamps.ab", {{"Lamp", ".template", "template", R"({"name": "Lamp", "children": [{"template": "Flame"}]})"}},
          {"light.ab"});
    Write("street.ab", {{"Row", ".template", "template", R"({"name": "Row", "children": [{"template": "Lamp"}]})"}},
          {"lamps.ab"});
    const auto load = [] { return Resources().LoadResource<Engine::Template>("street/row"); };
    const Engine::Held<Engine::Template> dark = load();  // an object in the scene may hold it, too
    ASSERT_NE(dark->Original().Child("Lamp"), nullptr);
    EXPECT_EQ(dark->Original().Child("Lamp/Flame"), nullptr);
    Write("light.ab", {{"Flame", ".template", "template", R"({"name": "Flame"})"}});
    EventManager::Instance().Trigger<DownloadFileEvent>().Data("light.ab", "finish", 1, "").Trigger();
    EXPECT_NE(load()->Original().Child("Lamp/Flame"), nullptr);
}

TEST_F(LoadingTest, ChainsOfDependenciesAreFollowedSevenBundlesDeep) {
    for (int i = 0; i < 8; i++) Bring(fmt::format("{}.ab", i), "x", {fmt::format("{}.ab", i + 1)});
    EXPECT_TRUE(Resources().LoadResource<Engine::TextAsset>("0/word"));
    EXPECT_TRUE(Resources().AssetBundleCache().CheckAssetBundleExists("6.ab"));
    EXPECT_FALSE(Resources().AssetBundleCache().CheckAssetBundleExists("7.ab"));
    EXPECT_TRUE(Device.World.Logged("path = 7.ab, dependency stack reach max count(6"));
    EXPECT_THAT(LoadAsync({"7/word"}), ElementsAre("x"));
}

TEST_F(LoadingTest, CircularDependenciesAreVisitedOnce) {
    std::vector<std::string> all;
    for (int i = 0; i < 7; i++) all.push_back(fmt::format("{}.ab", i));
    for (const std::string& name : all) Bring(name, "x", all);
    for (const char* const asset : {"0/word", "1/word"}) {
        EXPECT_TRUE(Resources().LoadResource<Engine::TextAsset>(asset));
    }
    EXPECT_FALSE(Device.World.Logged("dependency stack reach max count"));
}

// Before the loader has woken, assets are found by the file suffixes of their class.
TEST_F(LoadingTest, AComponentThatWakesBeforeTheLoaderCanLoad) {
    struct Early : Engine::Component {
        std::string Word;
        bool HasModel = true;
        void OnWake() override {
            Word = Resources().LoadResource<Engine::TextAsset>("ui/words/word")->Bytes;
            HasModel = bool(Resources().LoadResource<Engine::Model>("ui/words/word"));
        }
    };
    Bring("ui/words.ab", "early");
    Engine::SceneObject& object = Engine::CreateObject("Scene");
    object.SetActive(false);
    const auto& early = object.Add<Early>();
    const auto& loader = object.Add<ResourcesManager>();
    object.SetActive(true);
    EXPECT_EQ(early.Word, "early");
    EXPECT_FALSE(early.HasModel);
    EXPECT_EQ(&Resources(), &loader);
}

TEST_F(LoadingTest, TheLoaderTurnsBundlesOn) {
    DeliveryWorld::Write(Engine::Files::Folder::Resources, "Settings/AssetConfigController.json",
                         R"({"CopyBundleToDownloadPath": true})");
    EXPECT_FALSE(AssetConfigController::Instance().BundleMode());
    Resources();
    EXPECT_TRUE(AssetConfigController::Instance().BundleMode());
}

TEST_F(LoadingTest, AtlasesComeInTwoSizes) {
    const std::string circle = Engine::Files::Read(ASHVANE_CONTENT "/resources/circle.png").value();
    const std::string atlas = R"({"Sprites": ["Star"]})";
    DeliveryWorld::Write(Engine::Files::Folder::Resources, "Settings/AtlasConfigController.json",
                         R"({"AtlasPathNodeList": [{"AtlasName": "Common", "HdPath": "SpriteAtlas/Hd/Common",
                             "SdPath": "SpriteAtlas/Sd/Common"}]})");
    const std::vector<Engine::PackedFile> files{{"Star", ".png", "sprite", circle},
                                                {"Common", ".spriteatlas", "sprite atlas", atlas}};
    Write("spriteatlas/sd.ab", files);
    const Engine::Sprite* const small = Resources().GetSpriteVariant("Common", "Star");
    ASSERT_NE(small, nullptr) << "the large one isn't here";
    EXPECT_EQ(Resources().GetSpriteVariant("Common", "Moon"), nullptr);
    Resources().UnloadSpriteAtlasImmediateVariant("Common");
    Write("spriteatlas/hd.ab", files);
    EXPECT_NE(Resources().GetSpriteVariant("Common", "Star"), nullptr);
    EXPECT_TRUE(Resources().AssetBundleCache().CheckAssetBundleExists("spriteatlas/hd.ab"));

    Write("spriteatlas.ab", {{"Star", ".png", "sprite", circle}, {"Icons.SD", ".spriteatlas", "sprite atlas", atlas}});
    EXPECT_EQ(Resources().GetSprite("Icons", "Star"), nullptr);
    Resources().UseSDAtlas(true);
    EXPECT_NE(Resources().GetSprite("Icons", "Star"), nullptr);
}

TEST_F(LoadingTest, AnAtlasIsLookedForInAllFolders) {
    EXPECT_EQ(Resources().GetSpriteVariant("Common", "Star"), nullptr) << "there are no settings for atlases";
    Resources().AddAtlasPrefix("Extra");
    std::vector<bool> answers;
    const auto ask = [&](const char* name) {
        Resources().LoadSpriteAtlasAsync(name, Engine::BindClosure(Device, [&](Engine::SpriteAtlas* atlas) {
                                             answers.push_back(atlas != nullptr);
                                         }));
        Device.World.Run(0.2f);
    };
    Write("extra.ab", {{"Common", ".spriteatlas", "sprite atlas", "{}"}});
    ask("Nothing");
    EXPECT_THAT(answers, ElementsAre(false));
    ask("Common");
    EXPECT_THAT(answers, ElementsAre(false, true));
    const Engine::Ref<Engine::SpriteAtlas> atlas = Resources().LoadSpriteAtlas("Common");
    Resources().ReleaseAtlas("extra/common");
    EXPECT_TRUE(atlas) << "its name still leads to it";
    Resources().ReleaseAtlas("extra/common", true);
    EXPECT_FALSE(atlas);
    EXPECT_FALSE(Resources().AssetBundleCache().CheckAssetBundleExists("extra.ab"));
}

TEST_F(LoadingTest, PicturesOfAForgottenAtlasStay) {
    const std::string circle = Engine::Files::Read(ASHVANE_CONTENT "/resources/circle.png").value();
    const auto bring = [&](const std::string& bundle, const std::string& picture) {
        Write(bundle, {{picture, ".png", "sprite", circle}});
        EventManager::Instance().Trigger<DownloadFileEvent>().Data(bundle, "finish", 1, "").Trigger();
    };
    Write("spriteatlas.ab", {{"Icons", ".spriteatlas", "sprite atlas", R"({"Sprites": ["Star", "Moon"]})"}},
          {"stars.ab", "moons.ab"});
    bring("stars.ab", "Star");
    const Engine::Ref<Engine::Sprite> star = Resources().GetSprite("Icons", "Star");
    ASSERT_TRUE(star);
    EXPECT_EQ(Resources().GetSprite("Icons", "Moon"), nullptr);
    bring("moons.ab", "Moon");
    EXPECT_NE(Resources().GetSprite("Icons", "Moon"), nullptr) << "the atlas is complete now";
    Resources().UnloadSpriteAtlas("Icons");
    Resources().Clear();
    EXPECT_TRUE(star);
    Resources().UnloadSpriteAtlasImmediate("Icons");
    EXPECT_FALSE(star);
}

TEST_F(LoadingTest, AtlasesAreListedByTheirFolders) {
    for (const char* const file : {"Hd/Common", "Sd/Common", "Ui/Icons", "Ui/Icons.SD"}) {
        DeliveryWorld::Write(Engine::Files::Folder::Persistent, fmt::format("Export/SpriteAtlas/{}.spriteatlas", file),
                             "{}");
    }
    AtlasConfigController settings;
    settings.ParseAtlasPath(Engine::Files::Path(Engine::Files::Folder::Persistent, "."));
    const auto isNode = [](const char* name, const char* large, const char* small) {
        return AllOf(Field(&AtlasPathNode::AtlasName, name), Field(&AtlasPathNode::HdPath, large),
                     Field(&AtlasPathNode::SdPath, small));
    };
    EXPECT_THAT(settings.AtlasPathNodeList,
                ElementsAre(isNode("Common", "SpriteAtlas/Hd/Common", "SpriteAtlas/Sd/Common"),
                            isNode("Icons", "SpriteAtlas/Ui/Icons", "SpriteAtlas/Ui/Icons.SD")));
}

TEST(QualityTest, WeakPhonesDrawLess) {
    struct Phone : Engine::Machine {
        Engine::DeviceFacts Facts;
        Engine::DeviceFacts ReadFacts() override { return Facts; }
        Engine::Network ReadReachability() override { return Engine::Network::None; }
    };
    const auto isWeak = [](const char* system, int megahertz, int megabytes) {
        const DeliveryWorld device;
        Phone phone;
        phone.Facts.System = system, phone.Facts.ProcessorMegahertz = megahertz,
        phone.Facts.MemoryMegabytes = megabytes;
        Engine::Machine::Use(phone);
        Engine::CreateObject("Quality").Add<Quality::QualityManager>();
        const bool isLow = Quality::QualityManager::IsLowPowerDevice();
        EXPECT_EQ(Engine::Time::TargetFrameRate(), isLow ? 30 : 60);
        EXPECT_EQ(ResourcesManager::Instance().IsSdVariant(), isLow);
        return isLow;
    };
    EXPECT_TRUE(isWeak("Android OS 11", 1249, 4096));
    EXPECT_FALSE(isWeak("Android OS 11", 1250, 1200));
    EXPECT_TRUE(isWeak("Android OS 11", 0, 1199));
    EXPECT_FALSE(isWeak("Android OS 11", 0, 0));
    EXPECT_FALSE(isWeak("Linux 6.1", 800, 512));
}

TEST_F(LoadingTest, TablesAreListsOfRows) {
    using Demo::Config::ItemTable;
    Config::TableManager& tables = Config::TableManager::Instance();
    tables.InitLocation("tables");
    EXPECT_TRUE(tables.GetTable<ItemTable>().empty());
    Write("tables.ab",
          {{"demo.config.item", ".json", "text", R"([{"Id": 1, "Name": "one"}, {"Id": 1, "Name": "two"}])"}});
    EXPECT_EQ(tables.GetTableByID<ItemTable>(1)->Name, "one");
    EXPECT_FALSE(tables.GetTableByID<ItemTable>(7));
    EXPECT_EQ(Config::TableManager::DeSerialize<ItemTable>(R"({"v": [{"Id": 3}]})").front().Id, 3);
    EXPECT_ANY_THROW(Config::TableManager::DeSerialize<ItemTable>("[{"));
    DeliveryWorld::Write(Engine::Files::Folder::Persistent, "TestConfig/demo.config.item.json", R"([{"Id": 9}])");
    EXPECT_EQ(tables.GetTable<ItemTable>().front().Id, 9);
}

}  // namespace
}  // namespace Halvexkit::Asset
