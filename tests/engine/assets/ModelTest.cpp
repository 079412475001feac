/*
 * Tests ReadModel on a small glTF binary built in memory, then the templates and the reading ahead
 * that use such models. FlagFile keeps the JSON text and the binary data apart; a test changes
 * either one, and Bytes joins them with matching chunk lengths, so a damaged file differs from a
 * good one only where the test meant it to. The last tests put the same bytes into a SmallContent
 * folder, open a World on it and reach the models by their addresses.
 */
#include "engine/assets/Model.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <cstring>

#include "engine/app/World.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/ModelsAhead.h"
#include "engine/assets/Template.h"
#include "engine/base/PerWorld.h"
#include "engine/render/Renderer.h"
#include "support/SmallContent.h"

using namespace Ashvane::Engine;
using testing::HasSubstr;

namespace {

// A flag on a pole: two joints, one triangle, one clip that swings the upper joint.
struct FlagFile {
    // The accessors share one buffer view and differ in byteOffset: positions at 0, joints at 36,
    // indices at 48, matrices at 56, key times at 184, rotations at 192, colours at 224. The
    // constructor writes to the same offsets, so both have to change together.
    std::string Json = R"({"asset":{"version":"2.0"},
        "nodes":[{"name":"top","translation":[1,2,3],"rotation":[0,0.6,0,0.8]},{"name":"pole","children":[0]},
                 {"name":"cloth","mesh":0,"skin":0}],
        "materials":[{"name":"Glow","alphaMode":"BLEND"}],
        "meshes":[{"extras":{"reach":[[-1,0,-2],[3,4,2]]},
                   "primitives":[{"attributes":{"POSITION":0,"JOINTS_0":1,"COLOR_0":6},"indices":2,"material":0}]}],
        "skins":[{"joints":[1,0],"inverseBindMatrices":3}],
        "animations":[{"name":"Swing","channels":[{"sampler":0,"target":{"node":0,"path":"rotation"}}],
                       "samplers":[{"input":4,"output":5,"interpolation":"LINEAR"}]}],
        "buffers":[{"byteLength":264}],"bufferViews":[{"buffer":0,"byteLength":264}],
        "accessors":[{"bufferView":0,"byteOffset":0,"componentType":5126,"count":3,"type":"VEC3"},
                     {"bufferView":0,"byteOffset":36,"componentType":5121,"count":3,"type":"VEC4"},
                     {"bufferView":0,"byteOffset":48,"componentType":5123,"count":3,"type":"SCALAR"},
                     {"bufferView":0,"byteOffset":56,"componentType":5126,"count":2,"type":"MAT4"},
                     {"bufferView":0,"byteOffset":184,"componentType":5126,"count":2,"type":"SCALAR"},
                     {"bufferView":0,"byteOffset":192,"componentType":5126,"count":2,"type":"VEC4"},
                     {"bufferView":0,"byteOffset":224,"componentType":5121,"normalized":true,"count":3,"type":"VEC4"}]})";
    std::string Data = std::string(264, '\0');

    FlagFile() {
        Put<float>(0, {1, 2, 3, 4, 5, 6, 7, 8, 9});
        Put<std::uint8_t>(36, {0, 1, 0, 0, 1, 0, 0, 0, 1, 1, 1, 1});
        Put<std::uint16_t>(48, {0, 1, 2});
        // The indices end at 54, but floats must start at a multiple of 4, hence 56.
        Put<float>(56, {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, -5, -6, -7, 1});
        Put<float>(184, {0, 0.5f});
        // The second key is (0, 0, 0.6, 0.8) with all signs reversed, which is the same rotation.
        // Its dot product with the first key is -0.8, so a plain blend would go the long way
        // round.
        Put<float>(192, {0, 0, 0, 1, 0, 0, -0.6f, -0.8f});
        Put<std::uint8_t>(224, {255, 0, 51, 255});
    }
    // Copies without a check of the range, so the values must end within Data. T has to match the
    // accessor's componentType, since it alone decides the width.
    template <class T> void Put(std::size_t at, std::initializer_list<T> values) {
        std::memcpy(Data.data() + at, values.begin(), values.size() * sizeof(T));
    }
    // Changes the first match only, so the part must be long enough to hit the right place. A
    // failed assertion leaves just this method: the test goes on with the unchanged text.
    void Replace(std::string_view part, std::string_view by) {
        const std::size_t at = Json.find(part);
        ASSERT_NE(at, std::string::npos) << part;
        Json.replace(at, part.size(), by);
    }
    std::string Bytes() const {
        std::string text = Json;
        // The length of a GLB chunk must be divisible by 4, and JSON is filled up with spaces:
        // 1001 bytes become 1004. Data isn't filled up, so a test that resizes it has to choose a
        // multiple of 4.
        text.resize((text.size() + 3) / 4 * 4, ' ');
        const auto number = [](std::size_t value) {
            const auto whole = std::uint32_t(value);
            return std::string(reinterpret_cast<const char*>(&whole), 4);
        };
        // 28 is the file header of 12 bytes plus two chunk headers of 8. "BIN" needs an explicit
        // length because its fourth byte is a null, where the string would otherwise end.
        return "glTF" + number(2) + number(28 + text.size() + Data.size()) + number(text.size()) + "JSON" + text +
               number(Data.size()) + std::string("BIN\0", 4) + Data;
    }
};

TEST(Model, NodesAreConvertedToOurAxesButMeshesKeepThoseOfTheFile) {
    std::string mistake;
    Model model;
    ASSERT_TRUE(ReadModel(FlagFile().Bytes(), model, mistake)) << mistake;

    ASSERT_EQ(model.Nodes.size(), 3u);
    EXPECT_EQ(model.Nodes[0].Name, "pole");  // a parent comes before its children, whatever the file's order
    const ModelNode& top = model.Nodes[1];
    EXPECT_EQ(top.Parent, 0);
    EXPECT_EQ(top.Rest.Position, (Vector3{-1, 2, 3}));
    EXPECT_EQ(top.Rest.Rotation, (Quaternion{0, -0.6f, 0, 0.8f}));
    // The corners (-1, 0, -2) and (3, 4, 2) have their middle at (1, 2, 0), and mirroring reverses
    // x. Extents are half the size and keep their sign.
    EXPECT_EQ(model.Reach.Center, (Vector3{-1, 2, 0}));
    EXPECT_EQ(model.Reach.Extents, (Vector3{2, 2, 2}));

    const MeshPart& cloth = model.Meshes[0].Parts[0];
    EXPECT_EQ(cloth.Positions[1], (Vector3{4, 5, 6}));
    EXPECT_EQ(cloth.Colors[0], (MeshPart::Bytes{255, 0, 51, 255}));
    // The file names joints 1 and 0, the pole and the top. Sorting made them nodes 0 and 1, so the
    // skin's indices must be translated too.
    EXPECT_EQ(model.Skins[0].Joints, (std::vector{0, 1}));
    EXPECT_EQ(TransformPoint(model.Skins[0].InverseBinds[0], {}), (Vector3{-5, -6, -7}));
    EXPECT_TRUE(model.Materials[0].Blends);
}

TEST(Model, BoundsComeFromTheVerticesWhenTheFileHasNone) {
    FlagFile file;
    file.Replace(R"("extras":{"reach":[[-1,0,-2],[3,4,2]]},)", "");
    file.Replace(R"("mesh":0,"skin":0)", R"("mesh":0,"translation":[10,0,0])");
    std::string mistake;
    Model model;
    ASSERT_TRUE(ReadModel(file.Bytes(), model, mistake)) << mistake;
    // The middle vertex (4, 5, 6) is the centre; the node moves it to (14, 5, 6) before x is
    // mirrored.
    EXPECT_EQ(model.Reach.Center, (Vector3{-14, 5, 6}));
    EXPECT_EQ(model.Reach.Extents, (Vector3{3, 3, 3}));
}

TEST(Model, ClipsTurnTheShortWayFromKeyToKey) {
    std::string mistake;
    Model model;
    ASSERT_TRUE(ReadModel(FlagFile().Bytes(), model, mistake)) << mistake;
    const ModelClip* swing = model.FindClip("Swing");
    ASSERT_NE(swing, nullptr);
    EXPECT_EQ(swing->Length, 0.5f);
    ASSERT_EQ(swing->Rotations.size(), 1u);
    EXPECT_EQ(swing->Rotations[0].Node, model.FindNode("top"));
    EXPECT_FLOAT_EQ(swing->Quaternions[1].z, -0.6f);  // the same rotation with the opposite sign, then mirrored
    EXPECT_FLOAT_EQ(swing->Quaternions[1].w, 0.8f);
}

TEST(Model, PicturesInTheFileArentDecoded) {
    FlagFile file;
    // Buffer view 0 holds vertices and no PNG, so an attempt to decode it would fail.
    file.Replace(R"("materials":)", R"("images":[{"bufferView":0,"mimeType":"image/png"}],"materials":)");
    std::string mistake;
    Model model;
    EXPECT_TRUE(ReadModel(file.Bytes(), model, mistake)) << mistake;
}

TEST(Model, MistakesInFilesAreReported) {
    struct Case {
        std::string Part, By, Mistake;
    };
    std::string nested;  // each node is the parent of the next one
    // Once these stand in front, the pole's child 0 is the first of them and the last one names
    // node 60000, the old top. The chain runs from the pole through 0, 1 and so on to 60000.
    for (int node = 1; node <= 60'000; node++) nested += fmt::format(R"({{"children":[{}]}},)", node);
    // Some of the cases: three rows of 4 bytes from 260 end at 272, beyond the 264 there are;
    // [0,0] lists the top twice, and [1] makes the pole its own child; with a single joint left,
    // vertices that name joint 1 have nothing to follow.
    for (const Case& wrong : {
             Case{"\"byteOffset\":36", "\"byteOffset\":260", "beyond its data"},
             Case{"\"children\":[0]", "\"children\":[0,0]", "no tree"},
             Case{"\"children\":[0]", "\"children\":[1]", "no tree"},
             Case{"\"children\":[0]", "\"children\":[7]", "node 7 is missing"},
             Case{"\"joints\":[1,0]", "\"joints\":[1]", "follows a joint"},
             Case{"\"mesh\":0", "\"mesh\":4", "mesh 4 is missing"},
             Case{"LINEAR", "STEP", "Swing"},
             Case{"\"indices\":2", "\"indices\":1", "wrong type"},
             Case{"\"count\":3,\"type\":\"SCALAR\"", "\"count\":0,\"type\":\"SCALAR\"", "without triangles"},
             Case{"\"nodes\":[", "\"nodes\":[,", ""},
             Case{"\"nodes\":[", "\"nodes\":[" + nested, "nodes are nested more than 200 deep"},
             Case{"\"extras\":", "\"extras\":" + std::string(60'000, '['), "nested more than 200 deep"},
         }) {
        FlagFile file;
        file.Replace(wrong.Part, wrong.By);
        std::string mistake;
        Model model;
        EXPECT_FALSE(ReadModel(file.Bytes(), model, mistake)) << wrong.By;
        EXPECT_THAT(mistake, HasSubstr(wrong.Mistake));
        // An empty expected text is found in every string, so the broken JSON needs this check as
        // well.
        EXPECT_NE(mistake, "");
    }
    FlagFile file;
    file.Put<std::uint16_t>(48, {0, 1, 3});  // an index without a vertex
    // Only vertices 0 to 2 exist for the first; the second ends inside the JSON chunk, and the
    // third lacks even a header.
    for (const std::string& bytes : {file.Bytes(), FlagFile().Bytes().substr(0, 900), std::string()}) {
        Model model;
        std::string mistake;
        EXPECT_FALSE(ReadModel(bytes, model, mistake));
        EXPECT_NE(mistake, "");
    }
}

TEST(Model, AMeshCountsForEachNodeThatShowsIt) {
    FlagFile file;
    file.Data.resize(600'000);
    file.Replace("\"byteLength\":264}],\"bufferViews\"", "\"byteLength\":600000}],\"bufferViews\"");
    file.Replace("\"buffer\":0,\"byteLength\":264", "\"buffer\":0,\"byteLength\":600000");
    file.Replace("\"count\":3,\"type\":\"VEC3\"", "\"count\":50000,\"type\":\"VEC3\"");
    // These accessors still count 3, while glTF wants equally many entries for all attributes of a
    // primitive.
    file.Replace(",\"JOINTS_0\":1,\"COLOR_0\":6", "");
    std::string nodes;
    // With the cloth, 81 nodes show the mesh: 81 * 50000 = 4050000, just over the limit, although
    // the file stores the vertices once.
    for (int i = 0; i < 80; i++) nodes += R"(,{"mesh":0})";
    file.Replace(",\"skin\":0}", "}" + nodes);
    std::string mistake;
    Model model;
    EXPECT_FALSE(ReadModel(file.Bytes(), model, mistake));
    EXPECT_THAT(mistake, HasSubstr("more than 4000000 values"));
}

TEST(Model, AnInstanceShowsOthersThanItsTemplate) {
    SmallContent content;
    content.Add("Pole.glb", "model", FlagFile().Bytes()).Add("Mast.glb", "model", FlagFile().Bytes());
    content.Add("Flag.glb", "model", FlagFile().Bytes());
    content.Add("Tower.json", "template", R"({"model": "Pole.glb", "children": [{"model": "Flag.glb"}]})");
    // A replacement for a model that the tower doesn't contain has no effect, even if the new
    // model doesn't exist.
    content.Add("Ship.json", "template",
                R"({"template": "Tower.json", "models": {"Pole.glb": "Mast.glb", "Absent.glb": "Unused.glb"}})");
    const World world(content.Path());
    for (const auto& [address, shown] : {std::pair{"Ship.json", "Mast.glb"}, std::pair{"Tower.json", "Pole.glb"}}) {
        Asset* const asset = PerWorld<AssetStore>().Hold(address);
        const auto renderers = dynamic_cast<Template&>(*asset).Original().Below<Renderer>(true);
        ASSERT_EQ(renderers.size(), 2u);
        EXPECT_EQ(renderers[0]->ShownModel()->Address, shown);
        EXPECT_EQ(renderers[1]->ShownModel()->Address, "Flag.glb");
        PerWorld<AssetStore>().Release(*asset);
    }
}

TEST(ModelsAhead, ReadsTheModelsOfARequestedAssetAndItsParts) {
    SmallContent content;
    content.Add("Castle.json", "template", R"({"children": [{"template": "Tower.json"}, {"model": "Pole.glb"}]})");
    content.Add("Tower.json", "template", R"({"children": [{"model": "Flag.glb"}, {"model": "Torn.glb"}]})");
    content.Add("Pole.glb", "model", FlagFile().Bytes()).Add("Flag.glb", "model", FlagFile().Bytes());
    content.Add("Torn.glb", "model", "torn").Add("Other.glb", "model", FlagFile().Bytes());
    const World world(content.Path());
    Faults faults;
    const ModelsAhead::Catalogues all{std::make_shared<Catalogue>(Catalogue::Read(content.Path(), faults))};
    const auto path = [&](const char* name) { return content.Path() + "/" + name; };

    ModelsAhead ahead;
    // The flag is two levels down, in the tower inside the castle, so the request has to follow
    // templates.
    std::shared_ptr<const void> request = ahead.Begin(all, "Castle.json", {"Pole.glb"});
    const std::optional<ModelData> flag = ahead.Take(path("Flag.glb"));
    ASSERT_TRUE(flag);
    EXPECT_EQ(flag->Nodes.size(), 3);
    // The flag was handed out already, the pole was named in the call to Begin, the torn file
    // can't be read and the other one isn't part of the castle.
    for (const char* const name : {"Flag.glb", "Pole.glb", "Torn.glb", "Other.glb"}) {
        EXPECT_FALSE(ahead.Take(path(name))) << name;
    }
    request = ahead.Begin(all, "Castle.json", {});
    // The pointer keeps the request alive; letting go of it drops the models that nobody has
    // taken.
    request = nullptr;
    EXPECT_FALSE(ahead.Take(path("Flag.glb"))) << "kept without a request";
}

}  // namespace
