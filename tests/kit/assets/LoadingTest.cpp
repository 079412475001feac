#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/assets/DataAssets.h"
#include "engine/render/Sprite.h"
#include "kit/assets/DeliveryWorld.h"
#include "kit/assets/loading/QualityManager.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "kit/assets/loading/TableManager.h"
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

using testing::ElementsAre;
using Text = Engine::Held<Engine::TextAsset>;

class LoadingTest : public testing::Test {
protected:
    LoadingTest() { Versions().GetLocalVersion()->ResGroups.clear(); }

    static VersionManager& Versions() { return VersionManager::Instance(); }
    static ResourcesManager& Resources() { return ResourcesManager::Instance(); }
    // A bundle in the download folder that holds one text named like itself.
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
            Resources().LoadResourceAsync<Engine::TextAsset>(
                name, Engine::BindClosure<const Text&>(
                          Device, [&](const Text& text) { answers.push_back(text ? text->Bytes : "none"); }));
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
    EXPECT_FALSE(Resources().LoadResource<Engine::Sprite>("ui/words/word"));
    EXPECT_FALSE(Resources().LoadResource<Engine::TextAsset>("ui/nothing/word"));

    // A new file comes: what is held stays, and who asks anew gets the new one.
    Bring("ui/words.ab", "new");
    EventManager::Instance().Trigger<DownloadFileEvent>().Data("ui/words.ab", "finish", 1, "").Trigger();
    Resources().RemoveCacheByPath("ui/words/word");
    EXPECT_EQ(Resources().LoadResource<Engine::TextAsset>("ui/words/word")->Bytes, "new");
    EXPECT_EQ(old->Bytes, "old");
}

TEST_F(LoadingTest, BundlesCloseWhenNobodyHasAskedForAWhile) {
    Bring("b.ab", "needed");
    Bring("a.ab", "first", {"b.ab"});
    Resources().LoadResource<Engine::TextAsset>("a/word");
    EXPECT_TRUE(Resources().Bundles().CheckAssetBundleExists("b.ab"));
    Device.World.Run(21);
    EXPECT_FALSE(Resources().Bundles().CheckAssetBundleExists("a.ab"));
    EXPECT_FALSE(Resources().Bundles().CheckAssetBundleExists("b.ab"));
    EXPECT_EQ(LoadAsync({"a/word"}), std::vector<std::string>{"first"});
}

TEST_F(LoadingTest, ANewerBundleBringsWhatItNeedsNow) {
    Bring("a.ab", "first");
    Bring("b.ab", "needed");
    EXPECT_EQ(LoadAsync({"a/word"}), std::vector<std::string>{"first"});
    Bring("a.ab", "second", {"b.ab"});
    EventManager::Instance().Trigger<DownloadFileEvent>().Data("a.ab", "finish", 1, "").Trigger();
    Resources().RemoveCacheByPath("a/word");
    EXPECT_EQ(LoadAsync({"a/word"}), std::vector<std::string>{"second"});
    EXPECT_TRUE(Resources().Bundles().CheckAssetBundleExists("b.ab"));
}

TEST_F(LoadingTest, EverybodyWhoWaitsIsAnswered) {
    Bring("a.ab", "first", {"b.ab", "missing.ab"});
    Bring("b.ab", "second");
    List("missing.ab");
    Bring("loop1.ab", "x", {"loop2.ab"});
    Bring("loop2.ab", "y", {"loop1.ab"});
    EXPECT_THAT(LoadAsync({"a/word", "a/word", "b/word"}), testing::UnorderedElementsAre("first", "first", "second"));
    EXPECT_THAT(LoadAsync({"missing/word", "unlisted/word", "a/nothing"}), ElementsAre("none", "none", "none"));
    EXPECT_THAT(LoadAsync({"loop1/word", "loop2/word"}), ElementsAre("none", "none"));
    Bring("missing.ab", "here now");
    EXPECT_THAT(LoadAsync({"missing/word"}), ElementsAre("here now"));
    Resources().Clear();
    EXPECT_THAT(LoadAsync({"b/word"}), ElementsAre("second"));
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
    EXPECT_TRUE(Resources().Bundles().CheckAssetBundleExists("spriteatlas/hd.ab"));

    Write("spriteatlas.ab", {{"Star", ".png", "sprite", circle}, {"Icons.SD", ".spriteatlas", "sprite atlas", atlas}});
    EXPECT_EQ(Resources().GetSprite("Icons", "Star"), nullptr);
    Resources().UseSDAtlas(true);
    EXPECT_NE(Resources().GetSprite("Icons", "Star"), nullptr);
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
