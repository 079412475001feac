/*
 * Tests the way of an asset from the catalogue and its file to an instance in a World, and back to
 * its release. The fixture writes a small folder and starts a World on it; a test asks for
 * something through Assets, Held or LoadScene and runs a frame, in which the answers to waiting
 * requests arrive. Counts of holders link the tests: StillHeld lists what is held, and what nobody
 * released is reported at the end of the world. A changed catalogue takes a new World, or a call
 * of Catalogue::Read, to be read.
 */
#include "engine/assets/Assets.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "engine/app/Start.h"
#include "engine/app/World.h"
#include "engine/assets/AssetReferences.h"
#include "engine/assets/DataAssets.h"
#include "engine/assets/Held.h"
#include "engine/assets/Template.h"
#include "engine/data/Kinds.h"
#include "engine/scene/Objects.h"
#include "engine/scene/References.h"
#include "support/FreshFolder.h"
#include "support/LogLines.h"
#include "support/Reports.h"

namespace Ashvane::Engine {

// Its described fields come from the files, and its references cover both sorts: Label to an
// asset, Wick to an object within the same template.
class Lamp : public Component {
public:
    Ref<TextAsset> Label;
    Ref<SceneObject> Wick;
    int Oil = 1;
    // Isn't described, so no file sets it. It keeps the position at the moment of waking, which
    // tells whether the object was placed before that.
    Vector3 BornAt;

protected:
    void OnWake() override { BornAt = GetTransform().Position(); }
};

}  // namespace Ashvane::Engine

DESCRIBE(Ashvane::Engine::Lamp, (), Label, Wick, Oil);

namespace Ashvane::Engine {
namespace {

class Riddle : public Asset {
public:
    void Load(const AssetFile&, Faults&) override { throw Error("half read"); }
};

class Dial : public TextAsset {
public:
    // Keeps a released Dial from being taken out of the cache again: the next load reads its file,
    // and a template that refers to one is loaded anew as well.
    bool ChangesAtRunTime() const override { return true; }
};

// Goes to World as a setup step, since the kinds named in the catalogue and in the component lists
// have to be known when those files are read.
void AddLamp() {
    Kinds<Component>::Add<Lamp>("Lamp");
    Kinds<Asset>::Add<Riddle>("riddle");
    Kinds<Asset>::Add<Dial>("dial");
}

// A small content folder on disk, and a world that reads it.
class AssetsTest : public testing::Test, public Tracked {
protected:
    AssetsTest() {
        Write("project.json", R"({ "layers": ["Default", "Monster"], "firstScene": "Room" })");
        Write("catalogue.json", R"([
            { "address": "Lamp", "kind": "template", "file": "Lamp.json" },
            { "address": "Cellar", "kind": "template", "file": "Cellar.json" },
            { "address": "Loop", "kind": "template", "file": "Loop.json" },
            { "address": "Broken", "kind": "template", "file": "Broken.json" },
            { "address": "Room", "kind": "scene", "file": "Room.json" },
            { "address": "Riddle", "kind": "riddle", "file": "Words.txt" },
            { "address": "Dial", "kind": "dial", "file": "Words.txt" },
            { "address": "Clock", "kind": "template", "file": "Clock.json" },
            { "address": "Words", "kind": "text", "file": "Words.txt", "labels": ["All"] },
            { "address": "More", "kind": "text", "file": "Words.txt", "labels": ["All"] } ])");
        Write("Words.txt", "let there be");
        Write("Lamp.json", R"({ "name": "Lamp", "layer": "Monster", "position": [1, 0, 0],
            "components": [ { "kind": "Lamp", "Label": "Words", "Wick": "Tip", "Oil": 5 } ],
            "children": [ { "name": "Tip" } ] })");
        Write("Clock.json", R"({ "name": "Clock", "components": [ { "kind": "Lamp", "Label": "Dial" } ] })");
        // Dim is an instance of Lamp: its own name and position replace those of Lamp.json, and
        // set changes Oil from 5 to 2 while Label and Wick stay.
        Write("Cellar.json", R"({ "name": "Cellar", "children": [
            { "name": "Dim", "template": "Lamp", "position": [0, -1, 0], "set": { "Lamp": { "Oil": 2 } } } ] })");
        Write("Loop.json", R"({ "children": [ { "template": "Loop" } ] })");
        Write("Broken.json", R"({ "nme": "x", "components": [ { "kind": "Lamp", "Oil": "much", "Label": "None" } ] })");
        Write("Room.json", R"({ "objects": [ { "name": "Floor" }, { "template": "Lamp" } ] })");
        m_World = std::make_unique<World>(m_Folder, std::vector<World::Setup>{AddLamp});
    }

    void Write(const std::string& name, std::string_view text) { std::ofstream(m_Folder + "/" + name) << text; }
    void Keep(SceneObject* instance) {
        m_Answers++;
        m_Instance = instance;
    }
    Listener<SceneObject*> Kept() { return Bind<&AssetsTest::Keep>(*this); }
    AssetStore& Store() { return PerWorld<AssetStore>(); }

    // The order of the members matters: m_Folder is taken from m_Fresh, and m_World is destroyed
    // before the folder that it reads.
    const FreshFolder m_Fresh;
    const std::string m_Folder = m_Fresh.Path();
    std::unique_ptr<World> m_World;
    SceneObject* m_Instance = nullptr;
    int m_Answers = 0;
};

TEST_F(AssetsTest, AnInstanceIsAwakeAtItsPlaceWhenItIsDelivered) {
    Assets::Instantiate("Lamp", {.Position = Vector3{0, 0, 7}}, Kept());
    EXPECT_EQ(m_Answers, 0);
    m_World->Frame();
    ASSERT_NE(m_Instance, nullptr);
    const Lamp& lamp = *m_Instance->Get<Lamp>();
    // The position asked for has replaced [1, 0, 0] of the file before OnWake ran.
    EXPECT_EQ(lamp.BornAt, (Vector3{0, 0, 7}));
    EXPECT_EQ(lamp.Oil, 5);
    EXPECT_EQ(lamp.Label->Bytes, "let there be");
    EXPECT_EQ(lamp.Wick.Get(), m_Instance->Child("Tip"));
    // Monster is the second layer, index 1. Tip names none itself and takes that of its parent.
    EXPECT_EQ(m_Instance->Child("Tip")->Layer, 1);

    Destroy(*m_Instance);  // releases the request, and the assets that the template needed
    m_World->Frame();
    EXPECT_EQ(Store().StillHeld(), std::vector<std::string>{});
}

TEST_F(AssetsTest, ATemplateInsideAnotherMayBeChangedThere) {
    SceneObject& shelf = CreateObject("Shelf");
    shelf.GetTransform().SetPosition({5, 0, 0});
    Assets::Instantiate("Cellar", {.Parent = &shelf.GetTransform()}, Kept());
    m_World->Frame();
    const SceneObject* const lamp = m_Instance->Child("Dim");
    EXPECT_EQ(lamp->Get<Lamp>()->Oil, 2);
    EXPECT_EQ(lamp->Get<Lamp>()->Wick.Get(), lamp->Child("Tip"));
    // Shelf at (5, 0, 0) plus Dim at (0, -1, 0); the [1, 0, 0] of Lamp.json doesn't count.
    EXPECT_EQ(lamp->GetTransform().Position(), (Vector3{5, -1, 0}));
}

TEST_F(AssetsTest, EveryRequestIsAnsweredOnceAlsoWhenItFails) {
    const Request<SceneObject> unknown = Assets::Instantiate("Nowhere", {}, Kept());
    const Request<SceneObject> wrong = Assets::Instantiate("Words", {}, Kept());
    m_World->Frame();
    EXPECT_EQ(m_Answers, 2);
    EXPECT_EQ(m_Instance, nullptr);
    EXPECT_EQ(unknown.Status(), RequestStatus::Failed);
    // Only the wrong kind is logged. For the unknown address the failed status and the null answer
    // are the whole report.
    EXPECT_EQ(m_World->Lines(), std::vector<std::string>{"\"Words\" is of another kind than the one asked for"});
    EXPECT_EQ(Store().StillHeld(), std::vector<std::string>{});
}

TEST_F(AssetsTest, EachLoadNeedsItsReleaseAndTheLastOneEndsTheAsset) {
    const Request<TextAsset> first = Assets::Load<TextAsset>("Words"), second = Assets::Load<TextAsset>("Words");
    m_World->Frame();
    const Ref<TextAsset> words = first.Result();
    EXPECT_EQ(second.Result(), words.Get());
    Assets::Release(first);
    // A request gives up its share only once, so this second call changes nothing: two loads less
    // one release leave one holder.
    Assets::Release(first);
    EXPECT_TRUE(words);
    Assets::Release(words.Get());
    EXPECT_FALSE(words);
}

TEST_F(AssetsTest, AReleasedAssetIsntReadAgainUnlessTheGameChangesItsKind) {
    // Each Held is a temporary that lets go at the end of its own declaration, so these references
    // are empty by the next check.
    const Ref<TextAsset> words = Held<TextAsset>::Now("Words").Get(), dial = Held<TextAsset>::Now("Dial").Get();
    const Ref<Template> clock = Held<Template>::Now("Clock").Get();
    EXPECT_FALSE(words || dial || clock);
    Write("Words.txt", "something else");
    m_World->Frame();
    EXPECT_EQ(Held<TextAsset>::Now("Words")->Bytes, "let there be");
    EXPECT_EQ(Held<TextAsset>::Now("Dial")->Bytes, "something else");
    // Clock itself is no Dial, but it refers to one, so it has to be loaded anew together with it.
    EXPECT_EQ(Held<Template>::Now("Clock")->Original().Get<Lamp>()->Label->Bytes, "something else");
}

TEST_F(AssetsTest, ACachedAssetComesBackWithAllThatItRefersTo) {
    std::string catalogue = R"({ "address": "Lamp", "kind": "template", "file": "Lamp.json" },
                               { "address": "Words", "kind": "text", "file": "Words.txt" })";
    for (std::size_t i = 0; i < AssetCache::Capacity; i++) {
        catalogue += fmt::format(R"(, {{ "address": "{}", "kind": "text", "file": "Words.txt" }})", i);
    }
    Write("catalogue.json", "[" + catalogue + "]");
    // The old world ends first; a plain assignment would build the new one while the old one still
    // lives.
    m_World = nullptr;
    m_World = std::make_unique<World>(m_Folder, std::vector<World::Setup>{AddLamp});
    // The cache has room for both, then only for the text, then for neither.
    for (std::size_t others = AssetCache::Capacity - 2; others <= AssetCache::Capacity; others++) {
        // Checks what the round before left in the cache, which is why the same check follows once
        // more after the loop.
        EXPECT_TRUE(Held<Template>::Now("Lamp")->Original().Get<Lamp>()->Label) << others;
        // Each of these is let go at once and takes one place in the cache, so Capacity - 2 of
        // them leave two places.
        for (std::size_t i = 0; i < others; i++) Held<TextAsset>::Now(std::to_string(i));
        m_World->Frame();
    }
    EXPECT_TRUE(Held<Template>::Now("Lamp")->Original().Get<Lamp>()->Label);
}

TEST_F(AssetsTest, ALabelLoadsAllItsAssets) {
    const auto all = Assets::LoadAll<TextAsset>("All");
    m_World->Frame();
    ASSERT_NE(all.Result(), nullptr);
    EXPECT_EQ(all.Result()->size(), 2u);
    Assets::Release(all);
    EXPECT_TRUE(Assets::Exists("All") && Assets::Exists("Words") && !Assets::Exists("Nothing"));
}

TEST_F(AssetsTest, ALateAnswerNeverReachesAReceiverThatIsGone) {
    // Keeps the load open over several frames, so that the receiver can go while the request
    // waits.
    m_World->HoldLoads("Lamp");
    struct Receiver : Tracked {
        void Get(SceneObject*) { ADD_FAILURE(); }
    };
    auto receiver = std::make_unique<Receiver>();
    Assets::Instantiate("Lamp", {}, Bind<&Receiver::Get>(*receiver));
    m_World->Frames(3);
    receiver.reset();
    m_World->ReleaseLoads("Lamp");
    m_World->Frame();
    EXPECT_EQ(Store().StillHeld(), std::vector<std::string>{});
}

TEST_F(AssetsTest, EveryMistakeOfAFileIsReportedWithItsPlace) {
    Assets::Instantiate("Broken", {}, Kept());
    Assets::Instantiate("Loop", {}, Kept());
    m_World->Frame();
    std::string lines;
    for (const std::string& line : m_World->Lines()) lines += line + "\n";
    for (const char* part : {"Broken.json: /nme", "Broken.json: /components/0/Oil", "Broken.json: /components/0/Label",
                             "stands inside itself"}) {
        EXPECT_NE(lines.find(part), std::string::npos) << part << " in\n" << lines;
    }
    EXPECT_EQ(m_Instance, nullptr);
}

TEST_F(AssetsTest, AnAssetThatFailsWhileItLoadsIsntDelivered) {
    ExpectReport("half read");
    const Request<Riddle> riddle = Assets::Load<Riddle>("Riddle");
    m_World->Frame();
    EXPECT_EQ(riddle.Result(), nullptr);
    EXPECT_EQ(m_World->Lines().back(), "Words.txt: it can't be loaded");
}

TEST_F(AssetsTest, AFolderInTheCatalogueStandsForTheFilesInIt) {
    for (const char* const folder : {"/lamps", "/notes"}) std::filesystem::create_directory(m_Folder + folder);
    // Plan.txt doesn't end in .json and is passed over. Old.json has an entry of its own below and
    // appears only under that address, First Lamp.
    for (const char* const file : {"lamps/Torch.json", "lamps/Old.json", "lamps/Plan.txt"}) Write(file, "{}");
    Write("notes/Sundial.json", R"({ "kind": "dial" })");
    Write("notes/Torch.json", R"({ "kind": "text" })");
    Write("notes/Torn.json", "{");
    Write("notes/Vague.json", "{}");
    Write("catalogue.json", R"([{ "folder": "lamps", "kind": "template" }, { "folder": "notes" },
        { "folder": "attic" }, { "address": "First Lamp", "kind": "template", "file": "lamps/Old.json" }])");
    Faults faults;
    const Catalogue catalogue = Catalogue::Read(m_Folder, faults);
    std::vector<std::string> sound;
    for (const Catalogue::Entry& entry : catalogue.Entries()) {
        if (entry.IsSound) sound.push_back(fmt::format("{}: {} {}", entry.Address, entry.Kind, entry.File));
    }
    EXPECT_THAT(sound, testing::ElementsAre("Torch: template lamps/Torch.json", "Sundial: dial notes/Sundial.json",
                                            "Torch: text notes/Torch.json", "First Lamp: template lamps/Old.json"));
    // Both assets named Torch stay in the list; a search by address alone gives the first.
    EXPECT_EQ(catalogue.Find("Torch")->File, "lamps/Torch.json");
    // The places count catalogue entries from 0, so /1 is notes and /2 is attic. Within a folder
    // the files come in the order of their names.
    EXPECT_THAT(faults.Texts,
                testing::ElementsAre("catalogue.json: /1: \"notes/Torch.json\" has the address of \"lamps/Torch.json\"",
                                     testing::StartsWith("notes/Torn.json: "),
                                     "notes/Vague.json: /: it doesn't say its \"kind\"",
                                     "catalogue.json: /2: there is no folder \"attic\""));
}

TEST_F(AssetsTest, OneMistakeIsOneLineAndTheRestPlaysOn) {
    Write("A.json", R"({ "name": "A", "children": [{ "template": "Deleted" }, { "template": "Unknown" }] })");
    Write("catalogue.json", R"([{ "address": "A", "kind": "template", "file": "A.json" },
        { "address": "B", "kind": "template", "file": "A.json" },
        { "address": "Deleted", "kind": "template", "file": "Deleted.json" }])");
    m_World.reset();

    WorldState state;
    LogLines log;
    Faults faults;
    StartWorld(m_Folder, {}, faults);
    // A and B are the same file under two addresses, so the missing Unknown is met twice but
    // logged once. Deleted was reported at the start already, and its use in A adds no line.
    for (const std::string name : {"A", "B", "Deleted"}) {
        Asset* const asset = Store().Hold(name);
        EXPECT_EQ(asset != nullptr, name != "Deleted") << name;
        if (asset != nullptr) Store().Release(*asset);
    }
    EXPECT_THAT(faults.Texts, testing::ElementsAre(testing::HasSubstr("Deleted.json")));
    EXPECT_THAT(log.Lines, testing::ElementsAre(testing::HasSubstr("there is no asset \"Unknown\"")));
    EndWorld();
}

TEST_F(AssetsTest, ConsequencesOfAMistakeArentReported) {
    // A bad name in A may have a broken file as its cause: Moat may be a layer of project.json,
    // Elsewhere may stand in more/catalogue.json, and Shade may be a child that Broken would have
    // brought. Only the three broken files themselves are reported.
    Write("A.json",
          R"({ "name": "A", "layer": "Moat", "children": [{ "template": "Broken" }, { "template": "Elsewhere" }],
                         "components": [{ "kind": "Lamp", "Wick": "Shade" }] })");
    Write("Broken.json", "{");
    Write("catalogue.json", R"([{ "address": "A", "kind": "template", "file": "A.json" },
        { "address": "Broken", "kind": "template", "file": "Broken.json" }])");
    std::filesystem::create_directory(m_Folder + "/more");
    Write("more/catalogue.json", "[{");
    Write("project.json", "{{");
    m_World.reset();

    WorldState state;
    LogLines log;
    Faults faults;
    StartWorld(m_Folder, {AddLamp}, faults);
    Asset* const asset = Store().Hold("A");
    ASSERT_NE(asset, nullptr);
    Store().Release(*asset);
    EXPECT_THAT(faults.Texts, testing::UnorderedElementsAre(testing::StartsWith("project.json: "),
                                                            testing::StartsWith("more/catalogue.json: ")));
    EXPECT_THAT(log.Lines, testing::ElementsAre(testing::StartsWith("Broken.json: ")));
    EndWorld();
}

TEST_F(AssetsTest, ASceneReplacesTheOldOneOnlyWhenItIsSound) {
    SceneObject& old = CreateObject("Old");
    const Ref<SceneObject> watched = &old;
    const SceneLoad failed = LoadScene("Nowhere");
    m_World->Frame();
    EXPECT_TRUE(failed.Failed() && watched);
    SceneLoad load = LoadScene("Room");
    EXPECT_FALSE(load.Activate());
    m_World->Frame();
    ASSERT_TRUE(load.Done() && load.Activate());
    EXPECT_FALSE(watched);
    EXPECT_NE(load.Result()->Root("Floor"), nullptr);
    EXPECT_NE(FindFirst<Lamp>(), nullptr);
    LoadScene("Room");
    m_World->Frame();
    // The second Room needs no Activate and has replaced the first, so the older load has no scene
    // to give.
    EXPECT_EQ(load.Result(), nullptr);
}

TEST_F(AssetsTest, PersistentObjectsKeepTheAssetsOfTheirScene) {
    LoadScene("Room");
    m_World->Frame();
    const Lamp& persistent = *FindFirst<Lamp>();
    Persist(persistent.Object());
    // The scene is replaced while this Lamp lives on, so the release of the scene's assets must
    // not take Words along.
    PerWorld<Scenes>().Change(std::make_unique<Scene>("Next"));
    EXPECT_TRUE(persistent.Label);
    Destroy(persistent.Object());

    Assets::Instantiate("Cellar", {}, Kept());
    m_World->Frame();
    SceneObject& taken = *m_Instance->Child("Dim");
    // Takes Dim out of Cellar before Cellar is destroyed, since a child would go with its parent.
    taken.GetTransform().SetParent(nullptr);
    Destroy(*m_Instance);
    m_World->Frame();
    EXPECT_TRUE(taken.Get<Lamp>()->Label);
}

TEST_F(AssetsTest, TheEndOfAWorldFreesWaitingCoroutines) {
    const auto life = std::make_shared<int>();
    // The lambda captures nothing, as it is gone after this statement while the coroutine still
    // waits. Its argument is copied into the coroutine's frame, so a count of 2 means life and the
    // frame.
    [](std::shared_ptr<int>) -> Pending<> {
        co_await Assets::Load<TextAsset>("Words").Pended();
        ADD_FAILURE();
    }(life);
    EXPECT_EQ(life.use_count(), 2);
    m_World.reset();
    EXPECT_EQ(life.use_count(), 1);
}

TEST_F(AssetsTest, TheEndOfAWorldReportsAssetsThatWerentReleased) {
    ExpectReport("nobody released \"Words\"");
    Assets::Load<TextAsset>("Words");
    m_World->Frame();
    m_World.reset();
}

TEST_F(AssetsTest, TwoWorldsDontKnowOfEachOther) {
    CreateObject("Here");
    // The free functions work on the current world. Making other switches to it, and the frame of
    // m_World switches back.
    World other(m_Folder, {AddLamp});
    EXPECT_EQ(FindRoot("Here"), nullptr);
    other.Frame();
    m_World->Frame();
    EXPECT_NE(FindRoot("Here"), nullptr);
}

}  // namespace
}  // namespace Ashvane::Engine
