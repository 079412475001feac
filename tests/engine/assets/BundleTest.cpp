/*
 * Tests bundles that are packed in memory: PackBundle turns a list of files into bytes,
 * Bundle::OpenBytes opens them or gives null, and Load finds an asset by name and class, reads
 * what it refers to and hands it out as a Held. A reference is looked up in the asset's own bundle
 * and in those that the bundle says it needs. Further tests show the limits on the number and
 * depth of nested templates, and how a damaged bundle is refused. The log of m_World shows what
 * was reported.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/World.h"
#include "engine/assets/AssetReferences.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/DataAssets.h"
#include "engine/assets/SceneAsset.h"
#include "engine/assets/Template.h"
#include "engine/data/Kinds.h"
#include "support/PackBundle.h"

namespace Ashvane::Engine {

class Lit : public Component {
public:
    AssetAddress Flame;
};

}  // namespace Ashvane::Engine

DESCRIBE(Ashvane::Engine::Lit, (), Flame);

namespace Ashvane::Engine {
namespace {

class BundleTest : public testing::Test {
protected:
    bool Logged(std::string_view part) const {
        return std::ranges::any_of(m_World.Lines(),
                                   [&](const std::string& line) { return line.find(part) != line.npos; });
    }
    // A template with so many instances of another one.
    static PackedFile Nested(int number, int inner, int count) {
        const std::string child = fmt::format(R"({{"template": "Nest {}"}})", inner);
        // The vector holds count copies of the child, which fmt::join turns into the list:
        // Nested(2, 1, 3) gives Nest 2 three children made from Nest 1.
        return {fmt::format("Nest {}", number), ".template", "template",
                fmt::format(R"({{"children": [{}]}})", fmt::join(std::vector(std::size_t(count), child), ", "))};
    }

    World m_World;
};

TEST_F(BundleTest, NamesAreFoundInAnyCaseAndByKind) {
    // star.txt has the same full name as Star with its ending, apart from case; Star.txt must find
    // the file listed first. The kind tells the text from the bytes of the same name.
    const Bundle::Opened bundle = Bundle::OpenBytes(PackBundle("ui.ab", {{"Star", ".txt", "text", "shines"},
                                                                         {"Star", ".txt", "bytes", "raw"},
                                                                         {"star.txt", "", "text", "odd"}}),
                                                    "ui.ab");
    ASSERT_NE(bundle, nullptr);
    EXPECT_EQ(bundle->Load<TextAsset>("STAR")->Bytes, "shines");
    EXPECT_EQ(bundle->Load<TextAsset>("Star.txt")->Bytes, "shines");
    EXPECT_EQ(bundle->Load<BytesAsset>("star")->Bytes, "raw");
    EXPECT_FALSE(bundle->Load<Template>("star"));
    EXPECT_FALSE(bundle->Load<TextAsset>("moon"));
}

TEST_F(BundleTest, HeldAssetsOutliveTheirBundle) {
    Bundle::Opened bundle = Bundle::OpenBytes(PackBundle("a.ab", {{"Word", ".txt", "text", "old"}}), "a.ab");
    const Held<TextAsset> old = bundle->Load<TextAsset>("Word");
    bundle = nullptr;
    EXPECT_EQ(old->Bytes, "old");
    // Has the same name as the bundle before, while old is still held. The new one must read its
    // own bytes and not hand out what is held under that name.
    const Bundle::Opened newer = Bundle::OpenBytes(PackBundle("a.ab", {{"Word", ".txt", "text", "new"}}), "a.ab");
    EXPECT_EQ(newer->Load<TextAsset>("Word")->Bytes, "new");
    EXPECT_EQ(old->Bytes, "old");
}

TEST_F(BundleTest, AssetsCanReferToThoseOfOtherBundles) {
    const std::string inner = R"({"name": "Inner", "layer": "Default"})",
                      outer = R"({"name": "Outer", "children": [{"template": "inner"}]})";
    // bundle and stranger hold the same template; only bundle lists b.ab as needed. That b.ab is
    // open isn't enough for stranger, whose Outer loads without the child and logs the missing
    // name.
    const Bundle::Opened needed =
                             Bundle::OpenBytes(PackBundle("b.ab", {{"Inner", ".json", "template", inner}}), "b.ab"),
                         bundle = Bundle::OpenBytes(
                             PackBundle("a.ab", {{"Outer", ".json", "template", outer}}, {"b.ab"}), "a.ab"),
                         stranger =
                             Bundle::OpenBytes(PackBundle("c.ab", {{"Outer", ".json", "template", outer}}), "c.ab");
    const Held<Template> whole = bundle->Load<Template>("outer");
    ASSERT_TRUE(whole);
    EXPECT_NE(whole->Original().Child("Inner"), nullptr);
    EXPECT_EQ(stranger->Load<Template>("outer")->Original().Child("Inner"), nullptr);
    EXPECT_TRUE(Logged("inner"));
}

TEST_F(BundleTest, AReferenceFindsTheAssetOfItsClass) {
    const std::string plain = R"({"name": "Inner"})", outer = R"({"name": "Lamp", "children": [{"template": "Glow"}],
                                  "components": [{"kind": "Lit", "Flame": "Glow"}]})";
    Kinds<Component>::Add<Lit>("Lit");
    // The text Glow comes first, so taking the first match by name would give the child reference
    // a text. The template's object is named Inner, which tells the two apart.
    const Bundle::Opened bundle = Bundle::OpenBytes(PackBundle("a.ab", {{"Glow", ".txt", "text", "no template"},
                                                                        {"Glow", ".template", "template", plain},
                                                                        {"Lamp", ".template", "template", outer}}),
                                                    "a.ab");
    const Held<Template> lamp = bundle->Load<Template>("Lamp");
    ASSERT_TRUE(lamp);
    EXPECT_NE(lamp->Original().Child("Inner"), nullptr);
    EXPECT_TRUE(Assets::Exists(lamp->Original().Get<Lit>()->Flame)) << "what is loaded later is the bundle's, too";
}

// Without this, references that multiply at each level would multiply the time, too.
TEST_F(BundleTest, AnIncompleteAssetIsReadOnceInALoad) {
    Kinds<Component>::Add<Lit>("Lit");
    const auto lit = [](const char* name, const char* flame) {
        const std::string component = fmt::format(R"({{"kind": "Lit", "Flame": "{}"}})", flame);
        return PackedFile{name, ".template", "template",
                          fmt::format(R"({{"components": [{}, {}]}})", component, component)};
    };
    const Bundle::Opened bundle =
        Bundle::OpenBytes(PackBundle("a.ab", {lit("Spark", "Missing"), lit("Lamp", "Spark")}), "a.ab");
    const Held<Template> first = bundle->Load<Template>("Lamp");
    const std::vector<Lit*> lights = first->Original().Below<Lit>(true);
    ASSERT_EQ(lights.size(), 2u);
    // Spark lacks a part and so isn't kept for later loads, but within one load both components
    // must lead to the same copy.
    EXPECT_EQ(lights[0]->Flame, lights[1]->Flame);
    const Held<Template> second = bundle->Load<Template>("Lamp");
    EXPECT_NE(second->Original().Get<Lit>()->Flame, lights[0]->Flame) << "its missing part may have arrived";
}

// The end of the world reports assets that still have holders.
TEST_F(BundleTest, AssetsThatReferToEachOtherCanBeReleased) {
    Kinds<Component>::Add<Lit>("Lit");
    const auto lit = [](const char* name, const char* flame) {
        const std::string text =
            fmt::format(R"({{"name": "{}", "components": [{{"kind": "Lit", "Flame": "{}"}}]}})", name, flame);
        return PackedFile{name, ".template", "template", text};
    };
    // Spark and Fire name each other. If such a reference counted as a holder, neither would ever
    // be released.
    const Bundle::Opened bundle =
        Bundle::OpenBytes(PackBundle("a.ab", {lit("Spark", "Fire"), lit("Fire", "Spark")}), "a.ab");
    const Held<Template> spark = bundle->Load<Template>("Spark");
    EXPECT_EQ(Held<Template>::Now(spark->Original().Get<Lit>()->Flame)->Name, "Fire");
}

TEST_F(BundleTest, NestedTemplatesMultiplyOnlySoFar) {
    std::vector<PackedFile> files = {{"Nest 0", ".template", "template", R"({"name": "Leaf"})"}};
    // Nest n has ten of Nest n - 1, so Nest 4 makes 1 + 10 + 100 + 1000 + 10000 = 11111 objects.
    // In Nest 5 seven of them, 77777, still pass, and the eighth, at index 7, would make 88888.
    // The levels above add no message of their own.
    for (int i = 1; i < 10; i++) files.push_back(Nested(i, i - 1, 10));
    const Bundle::Opened bundle = Bundle::OpenBytes(PackBundle("a.ab", files), "a.ab");
    bundle->Load<Template>("Nest 9");
    EXPECT_THAT(
        m_World.Lines(),
        testing::ElementsAre(testing::HasSubstr("Nest 5.template: /children/7/template: templates bring more than")));
    EXPECT_TRUE(bundle->Load<Template>("Nest 4")) << "is small enough";
}

TEST_F(BundleTest, TheObjectsOfASceneShareOneLimit) {
    std::vector<PackedFile> files = {{"Nest 0", ".template", "template", R"({"name": "Leaf"})"}};
    for (int i = 1; i < 5; i++) files.push_back(Nested(i, i - 1, 10));
    // One Nest 4 passes by itself, but 40 of them are 444440 objects, so the count has to run on
    // across the roots. The scene is then refused as a whole.
    const std::vector<std::string> roots(40, R"({"template": "Nest 4"})");
    files.push_back({"Yard", ".scene", "scene", fmt::format(R"({{"objects": [{}]}})", fmt::join(roots, ", "))});
    const Bundle::Opened bundle = Bundle::OpenBytes(PackBundle("a.ab", files), "a.ab");
    EXPECT_FALSE(bundle->Load<SceneAsset>("Yard"));
    EXPECT_EQ(m_World.Lines().size(), 1u);
}

TEST_F(BundleTest, ALongChainOfTemplatesIsCutOff) {
    std::vector<PackedFile> files;
    // Nest i refers to Nest i + 1, so without a limit one load would go 5000 levels deep.
    for (int i = 0; i < 5000; i++) files.push_back(Nested(i, i + 1, 1));
    const Bundle::Opened bundle = Bundle::OpenBytes(PackBundle("a.ab", files), "a.ab");
    EXPECT_TRUE(bundle->Load<Template>("Nest 0"));
    EXPECT_EQ(m_World.Lines().size(), 1u);
    EXPECT_TRUE(Logged("Nest 50.template: more than 50 assets"));
    // The depth counts from the asset asked for, so being cut off earlier mustn't stick to Nest
    // 50.
    EXPECT_TRUE(bundle->Load<Template>("Nest 50")) << "it is no chain by itself";
}

TEST_F(BundleTest, MistakesInBundlesAreReported) {
    const std::string sound = PackBundle("a.ab", {{"One", ".txt", "text", "1234"}, {"Two", ".txt", "text", "5678"}});
    std::string overlapping = sound, endless = sound;
    // The files are One at 0 to 4 and Two at 4 to 8. Beginning at 2 makes Two overlap One, and a
    // size of 9 goes beyond the 8 bytes there are. The replacements are as long as the old text,
    // so the header keeps its length.
    overlapping.replace(overlapping.find(R"("Begin":4)"), 9, R"("Begin":2)");
    endless.replace(endless.find(R"("Size":4)"), 8, R"("Size":9)");
    const std::pair<std::string, const char*> cases[] = {{"", "no bundle"},
                                                         {"ASHB", "no bundle"},
                                                         {"something else", "no bundle"},
                                                         {sound.substr(0, 30), "cut off"},
                                                         {sound.substr(0, sound.size() - 1), "\"Two.txt\" ends behind"},
                                                         {endless, "ends behind"},
                                                         {overlapping, "overlap"}};
    for (const auto& [bytes, message] : cases) {
        EXPECT_EQ(Bundle::OpenBytes(bytes, "broken.ab"), nullptr) << message;
        EXPECT_TRUE(Logged(message)) << message;
    }
    EXPECT_EQ(Bundle::Open("/nowhere/a.ab"), nullptr);
}

}  // namespace
}  // namespace Ashvane::Engine
