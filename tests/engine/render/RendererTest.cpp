/*
 * Checks what a Renderer shows of a Model: the materials in its slots, how they blend, and which
 * surfaces and bones reach the frame. The tests start from one post with two materials, change it
 * through its renderer, object or materials, and read the outcome from the frame that RenderWorld
 * gathers. Shared materials come with the model and are the same for all its renderers, while
 * Materials gives a renderer instances of its own.
 */
#include "engine/render/Renderer.h"

#include <gmock/gmock.h>

#include "engine/app/World.h"
#include "engine/assets/JointObjects.h"
#include "engine/base/Text.h"
#include "engine/render/RenderWorld.h"
#include "engine/render/Shader.h"
#include "engine/scene/Objects.h"

using namespace Ashvane::Engine;
using testing::ElementsAre;

namespace {

constexpr int Tint = NameHash("_Tint");

// A post with a lit and a glowing part, and one joint that bends it.
class RendererTest : public testing::Test {
protected:
    RendererTest() {
        // The skin's only joint is node 0, the root. After the constructor Thing has a child of
        // that name, which the bone test moves.
        Post.Nodes = {{"root", -1, {}, -1, -1}, {"mesh", -1, {}, 0, 0}};
        Post.Meshes.resize(1);
        Post.Skins = {{{0}, {Identity4()}}};
        Post.Materials = {{"Body", {}, false}, {"Glow", {1, 1, 1, 0.5f}, true}};
        Thing = &CreateObject("Post");
        Shown = &Thing->Add<Renderer>();
        Shown->SetShape(&Post);
        AddJoints(Post, *Thing);
    }
    std::vector<std::string> Names(const std::vector<Ref<Material>>& materials) {
        std::vector<std::string> names;
        for (const Ref<Material>& material : materials) names.push_back(material->Name);
        return names;
    }
    // at throws when nothing is shown, so the test of hidden renderers looks at the list of
    // figures itself.
    const Figure& Seen() { return PerWorld<RenderWorld>().Gather().Figures.at(0); }

    // Members end in reverse order, so Post goes before the world in which its renderers live.
    World Now;
    Model Post;
    SceneObject* Thing;
    Renderer* Shown;
};

TEST_F(RendererTest, ModelsBringMaterialsThatAllOfThemShare) {
    Renderer& other = CreateObject("Other").Add<Renderer>();
    other.SetShape(&Post);
    EXPECT_THAT(Names(Shown->SharedMaterials()), ElementsAre("Body", "Glow"));
    // These are the same material objects, not just equal names.
    EXPECT_EQ(other.SharedMaterials(), Shown->SharedMaterials());
    EXPECT_TRUE(Seen().Surfaces[0].Lit);
    EXPECT_EQ(Seen().Surfaces[1].Way, Surface::Kind::Fading);
}

TEST_F(RendererTest, AModelsMaterialsEndAfterIt) {
    Renderer& other = CreateObject("Other").Add<Renderer>();
    // The copy brings materials of its own, so its end must leave those of Post alone.
    auto unloaded = std::make_unique<Model>(Post);
    other.SetShape(unloaded.get());
    const Ref<Material> material = other.SharedMaterials()[0];
    unloaded.reset();
    EXPECT_THAT(Names(Shown->SharedMaterials()), ElementsAre("Body", "Glow"));
    // The Ref reads as false once the material has gone with its model, so holders can ask before
    // they use it.
    EXPECT_FALSE(material);
}

TEST_F(RendererTest, OwnMaterialsChangeThisRendererAlone) {
    Renderer& other = CreateObject("Other").Add<Renderer>();
    other.SetShape(&Post);
    const std::vector<Ref<Material>> own = Shown->Materials();
    EXPECT_THAT(Names(own), ElementsAre("Body (Instance)", "Glow (Instance)"));
    // The first call makes the instances; later ones must return the same, or changes made through
    // the earlier list would be lost.
    EXPECT_EQ(Shown->Materials(), own);

    own[0]->Set(Tint, Color{1, 0, 0, 1});
    const FrameData& frame = PerWorld<RenderWorld>().Gather();
    EXPECT_EQ(frame.Figures[0].Surfaces[0].Tint, (Color{1, 0, 0, 1}));
    // The other renderer still uses the shared material, which the change to the instance must not
    // reach.
    EXPECT_EQ(frame.Figures[1].Surfaces[0].Tint, Color{});
}

TEST_F(RendererTest, SlotsTakeOtherMaterialsAndGiveThemBack) {
    Material faded;
    faded.Name = "BodyFade";
    faded.Fades = true;
    faded.Set(Tint, Color{1, 1, 1, 0.25f});
    std::vector<Ref<Material>> slots = Shown->Materials();
    // Puts the faded material into the slot and keeps the instance that stood there, to be given
    // back below.
    const Ref<Material> before = std::exchange(slots[0], &faded);
    Shown->SetMaterials(slots);
    EXPECT_EQ(Seen().Surfaces[0].Way, Surface::Kind::Fading);
    // Filling the slots changes what is drawn, not the list of shared materials.
    EXPECT_THAT(Names(Shown->SharedMaterials()), ElementsAre("Body", "Glow"));

    slots[0] = before;
    Shown->SetMaterials(slots);
    EXPECT_EQ(Seen().Surfaces[0].Way, Surface::Kind::Solid);
}

TEST_F(RendererTest, OtherMaterialsBlendInAndBackFromWhereTheyAre) {
    Material faded;
    faded.Fades = true;
    faded.Set(Tint, Color{1, 1, 1, 0.2f});
    const std::vector<Ref<Material>> whole = Shown->SharedMaterials(), thin{&faded, whole[1]};
    const auto opacity = [&] { return Seen().Surfaces[0].Tint.a; };
    Shown->SetMaterials(thin, 0.2f);
    EXPECT_FLOAT_EQ(opacity(), 1);
    Now.Run(0.1f);
    Shown->SetMaterials(thin, 0.2f);  // goes on
    // Half of the 0.2 s has passed, so the opacity is half way from 1 to 0.2: 1 - 0.5 * 0.8 = 0.6.
    // The repeated call must keep this progress.
    EXPECT_NEAR(opacity(), 0.6f, 1e-4f);
    EXPECT_EQ(Seen().Surfaces[0].Way, Surface::Kind::Fading);

    Shown->SetMaterials(whole, 0.2f);
    Now.Run(0.1f);
    // The way back starts from the 0.6 reached so far, not from 0.2: 0.6 + 0.5 * 0.4 = 0.8. The
    // surface still has to be drawn as fading, though its target is solid.
    EXPECT_NEAR(opacity(), 0.8f, 1e-4f);
    EXPECT_EQ(Seen().Surfaces[0].Way, Surface::Kind::Fading);
    // Together 0.22 s, a little over the 0.2 s of the blend, so rounding can't leave it
    // unfinished.
    Now.Run(0.12f);
    EXPECT_EQ(opacity(), 1);
    EXPECT_EQ(Seen().Surfaces[0].Way, Surface::Kind::Solid);
}

TEST_F(RendererTest, ADestroyedInstanceReadsNoneAndTheSharedOneShowsAgain) {
    const std::vector<Ref<Material>> own = Shown->Materials();
    own[0]->Set(Tint, Color{1, 0, 0, 1});
    Destroy(*own[0]);
    // Destroy only marks the instance; it can be used until the frame ends.
    EXPECT_TRUE(own[0]);
    Now.Frame();
    EXPECT_FALSE(own[0]);
    // The slot falls back to the model's shared material, which never got the red tint.
    EXPECT_EQ(Seen().Surfaces[0].Tint, Color{});
}

TEST_F(RendererTest, HiddenOnesAreNotInThePicture) {
    Shown->SetEnabled(false);
    EXPECT_TRUE(PerWorld<RenderWorld>().Gather().Figures.empty());
    Shown->SetEnabled(true);
    // The renderer is enabled again here, so it is the inactive object alone that hides it.
    Thing->SetActive(false);
    EXPECT_TRUE(PerWorld<RenderWorld>().Gather().Figures.empty());
}

TEST_F(RendererTest, BonesStandRelativeToTheFigure) {
    Thing->GetTransform().SetPose({5, 0, 1}, AngleAxis(90, {0, 1, 0}));
    Thing->Child("root")->GetTransform().SetLocalPosition({0, 2, 0});
    ASSERT_EQ(Seen().Bones.size(), 1u);
    // Bones leave out the figure's own pose: the root only lifts the point by 2. The pose is in
    // World, where the quarter turn takes {0, 0, 1} to {1, 0, 0}, and adding {5, 0, 1} gives {6,
    // 0, 1}.
    EXPECT_EQ(TransformPoint(Seen().Bones[0], {1, 0, 0}), (Vector3{1, 2, 0}));
    EXPECT_EQ(TransformPoint(Seen().World, {0, 0, 1}), (Vector3{6, 0, 1}));
}

TEST_F(RendererTest, FlashesDissolvesAndStoneComeFromValuesByName) {
    const Ref<Material> body = Shown->Materials()[0];
    body->Set(NameHash("_WarningColor"), Color{1, 1, 1, 1});
    body->Set(NameHash("_WarningIntensity"), 0.7f);
    body->Set(NameHash("_CutoffProgress"), -0.7f);
    body->Set(NameHash("_Whatever"), 3.0f);
    // The intensity of 0.7 arrives as the alpha of the warning colour.
    EXPECT_EQ(Seen().Surfaces[0].Warning, (Color{1, 1, 1, 0.7f}));
    EXPECT_FLOAT_EQ(Seen().Surfaces[0].Stone, 0.5f);
    // Names that no surface uses are kept as well, and a number that was never set reads 0.
    EXPECT_EQ(body->Number(NameHash("_Whatever")), 3);
    EXPECT_EQ(body->Number(NameHash("_Cutoff")), 0);

    body->Set(NameHash("_Cutoff"), 0.4f);
    EXPECT_EQ(Seen().Surfaces[0].Way, Surface::Kind::Dissolving);
    EXPECT_FLOAT_EQ(Seen().Surfaces[0].Dissolved, 0.4f);
}

}  // namespace
