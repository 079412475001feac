/*
 * Runs effects in a small game world and checks their life: loading, playing, fading, and the
 * return to a pool from which they are used again. Content supplies three effects and a sound, and
 * the fixture starts the world with the audio and effect systems. Requests are answered in later
 * frames, so a test must let frames pass before it looks at an effect or counts sounds. Several
 * tests depend on a release that comes at an awkward moment: during fading, before a sound has
 * started, or for an effect without a pool.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <iterator>

#include "core/systems/SystemController.h"
#include "effects/EffectKinds.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"
#include "engine/audio/AudioSource.h"
#include "sounds/AudioElement.h"
#include "sounds/AudioSystem.h"
#include "sounds/SoundKinds.h"
#include "support/GameWorld.h"
#include "support/SmallContent.h"

namespace Ashvane {
namespace {

// Binary mode keeps the bytes unchanged, and the empty second iterator stands for the end of the
// stream. A file that can't be opened gives an empty string.
std::string DashSound() {
    std::ifstream file(ASHVANE_CONTENT "/sounds/AU_Hero_Dash.ogg", std::ios::binary);
    return {std::istreambuf_iterator(file), {}};
}

struct Content : Engine::SmallContent {
    // Spark is silent, Bell plays its sound when its fading begins, and Aura loops its sound while
    // it is active and has no life time of its own. The tests count frames against these times, so
    // changing one means checking those counts.
    Content() {
        Add("Spark", "template", R"({"components": [{"kind": "VFXInstance", "LifeTime": 0.1, "DestroyTime": 0.1}]})");
        Add("Bell", "template", R"({"components": [{"kind": "VFXInstance", "LifeTime": 0.1, "DestroyTime": 0.2,
            "DestroyAudios": [{"Audio": "Hum", "Volume": 1}]}]})");
        Add("Aura", "template", R"({"components": [{"kind": "VFXInstance",
            "ActiveAudios": [{"Audio": "Hum", "Volume": 1, "Loop": true}]}]})");
        Add("Sound", "template", R"({"components": [{"kind": "AudioSource"}, {"kind": "AudioElement"}]})");
        Add("Hum", "audio clip", DashSound());
    }
};

class VFXSystemTest : public testing::Test {
protected:
    // Runs the world until the request is done, so a call can let time pass for other effects too.
    // The pointer stays usable after a release, but may then stand for another use of the same
    // object.
    VFXInstance* Get(const std::string& vfx) {
        const auto instance = SystemController::VFXSystem->GetInstance(vfx, true);
        while (!instance.Done()) m_World.Frame();
        return instance.Value();
    }
    // Counts the sources below the root "AudioParent", which must exist by then; true adds 1.
    static int SoundsPlaying() {
        int playing = 0;
        for (const auto* source : Engine::FindRoot("AudioParent")->Below<Engine::AudioSource>()) {
            playing += source->Playing();
        }
        return playing;
    }

    // Must be declared before the world, which takes its path: members are built in this order and
    // destroyed in reverse, so the content outlasts the world.
    Content m_Content;
    GameWorld m_World{m_Content.Path(),
                      {AddCoreKinds, AddEffectKinds, AddSoundKinds, AddCoreSystems, &SystemController::Add<AudioSystem>,
                       &SystemController::Add<VFXSystem>}};
};

TEST_F(VFXSystemTest, AnEffectReturnsToItsPoolAfterItsLifeAndFading) {
    VFXInstance* const spark = Get("Spark");
    // The lease is tied to this one use: it turns false when the effect goes back, while the plain
    // pointer still leads to the pooled object.
    const Engine::Lease<VFXInstance> run = spark;
    m_World.Frames(5);
    EXPECT_TRUE(spark->IsEnd());
    EXPECT_TRUE(run);
    // Together 12 frames, enough for 0.1 s of life and 0.1 s of fading.
    m_World.Frames(7);
    EXPECT_FALSE(run);
    EXPECT_FALSE(spark->Object().Active());
    // The pool hands out the same object, and its end has been reset.
    EXPECT_EQ(Get("Spark"), spark);
    EXPECT_FALSE(spark->IsEnd());

    spark->DontAutoRelease = true;
    // Longer than the 12 frames after which the first run had gone back.
    m_World.Frames(20);
    EXPECT_TRUE(spark->Object().Active());
}

TEST_F(VFXSystemTest, ReleasingAFadingEffectDoesntRestartTheFading) {
    VFXInstance* const bell = Get("Bell");
    m_World.Frames(8);
    EXPECT_TRUE(bell->IsFading());
    EXPECT_EQ(SoundsPlaying(), 1);
    SystemController::VFXSystem->Release(bell);  // the effect's owner may release it at any time
    m_World.Frames(5);
    // Had the release begun the fading anew, the sound of Bell would have started a second time
    // and the count would be 2.
    EXPECT_EQ(SoundsPlaying(), 1);
    m_World.Frames(10);
    EXPECT_FALSE(bell->Object().Active());
}

TEST_F(VFXSystemTest, AnEffectFollowsAndIsntShownWhenItsTargetIsGone) {
    Engine::SceneObject& hand = Engine::CreateObject("Hand");
    hand.GetTransform().SetPosition({1, 2, 3});
    // Takes the first effect listed below the pool's root. The last check needs the released Aura
    // to be missing from this list as well.
    const auto shown = [&] {
        const auto sparks = Engine::FindRoot("VFX_POOL")->Below<VFXInstance>();
        return sparks.empty() ? nullptr : sparks.front();
    };
    SystemController::VFXSystem->CreateInstance("Aura", hand.GetTransform(),
                                                {.LocalPosition = Engine::Vector3{0, 1, 0}});
    m_World.Frames(3);
    ASSERT_NE(shown(), nullptr);
    // The hand's position (1, 2, 3) plus the offset (0, 1, 0).
    EXPECT_EQ(shown()->GetTransform().Position(), (Engine::Vector3{1, 3, 3}));
    SystemController::VFXSystem->Release(shown());

    SystemController::VFXSystem->CreateInstance("Spark", hand.GetTransform(), {});
    // No frame passes after the request, so the target is gone before the effect can be shown.
    Engine::DestroyNow(hand);
    m_World.Frames(3);
    EXPECT_EQ(shown(), nullptr);
}

TEST_F(VFXSystemTest, UnknownEffectsAreReplacedByTheEmptyOne) {
    VFXSystem& effects = *SystemController::VFXSystem;
    for (const std::string vfx : {"", "Missing"}) {
        VFXInstance* const none = Get(vfx);
        EXPECT_EQ(none, &effects.Empty());
        effects.Release(none);  // it is in no pool
    }
    effects.Release(nullptr);
}

TEST_F(VFXSystemTest, PooledEffectsMakeNoNewObjects) {
    // Each blow starts three bells at once, then gives them time to end, so the next blow can take
    // them from the pool.
    const auto fight = [&] {
        for (int blow = 0; blow < 5; blow++) {
            for (int i = 0; i < 3; i++) SystemController::VFXSystem->CreateInstance("Bell", {});
            m_World.Run(2);
        }
    };
    const auto count = [](const char* root) { return Engine::FindRoot(root)->GetTransform().ChildCount(); };
    // The first fight fills the pools; the second must find enough objects in them.
    fight();
    const int effects = count("VFX_POOL"), sounds = count("AudioParent");
    // Without any sound object the comparison at the end would prove nothing.
    EXPECT_GT(sounds, 0);
    fight();
    EXPECT_EQ(count("VFX_POOL"), effects);
    EXPECT_EQ(count("AudioParent"), sounds);
}

TEST_F(VFXSystemTest, ALoopingSoundEndsWithItsEffect) {
    VFXInstance* const aura = Get("Aura");
    m_World.Frames(5);
    EXPECT_EQ(SoundsPlaying(), 1);
    SystemController::VFXSystem->Release(aura);
    // No frame passes between the release and this check: the loop has to stop at once.
    EXPECT_EQ(SoundsPlaying(), 0);

    // A sound that arrives late must not start for an effect that has already been released.
    SystemController::VFXSystem->Release(Get("Aura"));  // before the sound has come
    m_World.Frames(5);
    EXPECT_EQ(SoundsPlaying(), 0);
}

}  // namespace
}  // namespace Ashvane
