/*
 * Tests how an AudioSource keeps time and what it passes on to be heard. The fixture gives each
 * test a world, a loaded clip and a source that plays it. A test starts the source, lets the world
 * run for some seconds or a single frame, and then looks at Playing and at the voices of the
 * world's Audio. These can differ: a source may count as playing while no voice is heard.
 */
#include "engine/audio/AudioSource.h"

#include <gmock/gmock.h>

#include "engine/app/World.h"
#include "engine/assets/AssetFile.h"
#include "engine/audio/Audio.h"
#include "engine/files/Files.h"
#include "engine/input/InputState.h"
#include "engine/loop/Time.h"
#include "engine/render/Camera.h"
#include "engine/scene/Objects.h"
#include "support/FreshFolder.h"

using namespace Ashvane::Engine;

namespace {

class AudioSourceTest : public testing::Test {
protected:
    AudioSourceTest() {
        Faults faults;
        Clip.Load(AssetFile(ASHVANE_CONTENT "/sounds/AU_Hero_Dash.ogg", "AU_Hero_Dash.ogg", {}), faults);
        EXPECT_FALSE(faults) << faults.Text();
        Source.Clip = &Clip;
    }

    // Declared first because the source below is created in this world.
    World Now;
    AudioClip Clip;  // 0.727 s
    AudioSource& Source = CreateObject("Sound").Add<AudioSource>();
};

TEST_F(AudioSourceTest, HalfASoundIsNamed) {
    const std::string whole = *Files::Read(ASHVANE_CONTENT "/sounds/AU_Hero_Dash.ogg");
    const FreshFolder folder;
    ASSERT_TRUE(Files::Write(folder / "Half.ogg", whole.substr(0, whole.size() / 2)).Good);
    Faults faults;
    AudioClip().Load(AssetFile(folder / "Half.ogg", "Half.ogg", {}), faults);
    // Exactly one fault is expected, and it names the address rather than the path in the
    // temporary folder.
    EXPECT_THAT(faults.Texts, testing::ElementsAre("Half.ogg: the sound is cut off"));
}

TEST_F(AudioSourceTest, PlaysInRealTimeUntilTheClipEnds) {
    EXPECT_NEAR(Clip.Length(), 0.727f, 0.001f);
    EXPECT_FALSE(Source.Playing());
    // A game time that stands still must not stop the sound: 0.72 s is just before the clip's end,
    // 0.76 s is past it.
    Time::SetScale(0);
    Source.Play();
    EXPECT_TRUE(Source.Playing());
    Now.Run(0.72f);
    EXPECT_TRUE(Source.Playing());
    Now.Run(0.04f);
    EXPECT_FALSE(Source.Playing());

    Source.Pitch = 2;
    Source.Play();
    // At double pitch the clip lasts about 0.364 s, so 0.4 s is enough. The loop below goes round
    // about eight times in 3 s.
    Now.Run(0.4f);
    EXPECT_FALSE(Source.Playing());
    Source.Loop = true;
    Source.Play();
    Now.Run(3);
    EXPECT_TRUE(Source.Playing());
}

TEST_F(AudioSourceTest, TimeStandsStillInAPauseAndOutOfFocus) {
    Source.Play();
    Now.Run(0.4f);
    Source.Pause();
    EXPECT_FALSE(Source.Playing());
    Now.Run(1);
    Source.Resume();
    // Unlike Pause, losing the focus leaves Playing true and only takes the voice away. Neither
    // second counts: the sound goes on from 0.4 s, is at 0.6 s after the next run and ends at
    // 0.727 s.
    PerWorld<InputState>().Focus(false);
    Now.Run(1);
    EXPECT_TRUE(Source.Playing());
    EXPECT_TRUE(PerWorld<Audio>().Voices().empty());
    PerWorld<InputState>().Focus(true);
    Now.Run(0.2f);
    EXPECT_TRUE(Source.Playing());
    EXPECT_NEAR(PerWorld<Audio>().Voices().front().At, 0.6f, 0.03f);
    Now.Run(0.2f);
    EXPECT_FALSE(Source.Playing());
}

TEST_F(AudioSourceTest, ChangingTheClipStopsTheSound) {
    Source.Play();
    Source.Clip = nullptr;
    // No frame has run since the change, so Playing must notice the other clip by itself.
    EXPECT_FALSE(Source.Playing());
    Source.Play();
    EXPECT_FALSE(Source.Playing());
    Source.Clip = &Clip;
    Source.Play();
    Source.Object().SetActive(false);
    Source.Object().SetActive(true);
    EXPECT_FALSE(Source.Playing());
}

TEST_F(AudioSourceTest, PartsFollowEachOtherWithoutAGapAndStayLoadedUntilTheyEnd) {
    auto& store = PerWorld<AssetStore>();
    const auto load = [&](const char* address) {
        auto clip = std::make_unique<AudioClip>();
        // A second clip with the same bytes, and so the same length, which the store owns from
        // here on.
        EXPECT_TRUE(clip->Read(Clip.Bytes()));
        store.Put(address, std::move(clip));
        return Held<AudioClip>::Now(address);
    };
    // The handles are temporaries that end with this statement; afterwards the source itself has
    // to keep the clips loaded.
    Source.PlayInTurn({load("First"), load("Second")}, true);
    Now.Run(1);
    EXPECT_EQ(Source.Clip->Address, "Second");
    // The first part takes 0.727 s of the second, so the next one is at about 0.273 s. A gap
    // between them would make this smaller.
    EXPECT_NEAR(PerWorld<Audio>().Voices().at(0).At, 1 - Clip.Length(), 0.035f);
    Now.Run(1);
    EXPECT_TRUE(Source.Playing()) << "the last one loops";
    Source.Clip = &Clip;
    Source.Play();
    Now.Run(1);
    EXPECT_EQ(Source.Clip.Get(), &Clip) << "the parts are over";
}

TEST_F(AudioSourceTest, IsHeardFromThePlayersCamera) {
    SceneObject& camera = CreateObject("Camera");
    camera.Add<Camera>();
    Source.GetTransform().SetPosition({10, 0, 0});
    Source.Play();
    const auto heard = [&] {
        // The voices are made anew in a frame, so changes to the source or camera show only after
        // one.
        Now.Frame();
        return PerWorld<Audio>().Voices().at(0);
    };
    EXPECT_EQ(heard().Gain, 1) << "everywhere the same";
    Source.SpatialBlend = 1;
    Source.MinDistance = 2;
    // Beyond MinDistance the gain falls with the distance: 2 / 10 = 0.2.
    EXPECT_NEAR(heard().Gain, 0.2f, 1e-3f);
    EXPECT_NEAR(heard().Pan, 1, 1e-3f);
    camera.GetTransform().SetRotation(AngleAxis(180, {0, 1, 0}));
    EXPECT_NEAR(heard().Pan, -1, 1e-3f);
    Source.Mute = true;
    // A muted source keeps its voice, or at(0) would throw; only the gain becomes 0.
    EXPECT_EQ(heard().Gain, 0);
}

TEST_F(AudioSourceTest, IsAsLoudAsTheCatalogueSays) {
    AudioClip step;
    Faults faults;
    step.Load(AssetFile(ASHVANE_CONTENT "/sounds/AU_Hero_Dash.ogg", "AU_Hero_Dash.ogg",
                        Json::Parse(R"({"volume": 0.25})", "catalogue.json", faults)),
              faults);
    EXPECT_FALSE(faults) << faults.Text();
    Source.Clip = &step;
    Source.Volume = 0.5f;
    Source.Play();
    Now.Frame();
    // The catalogue's volume times that of the source: 0.25 * 0.5.
    EXPECT_FLOAT_EQ(PerWorld<Audio>().Voices().at(0).Gain, 0.125f);
}

TEST_F(AudioSourceTest, AClipThatStartsTwiceInOneFrameIsHeardOnce) {
    AudioSource& second = CreateObject("Second").Add<AudioSource>();
    second.Clip = &Clip;
    second.Volume = 0.5f;
    Source.Volume = 0.25f;
    Source.Play();
    second.Play();
    const auto gains = [&] {
        Now.Frame();
        std::vector<float> heard;
        for (const Voice& voice : PerWorld<Audio>().Voices()) heard.push_back(voice.Gain);
        return heard;
    };
    // The louder of the two is kept; they aren't added up to 0.75. Both sources still count as
    // playing.
    EXPECT_THAT(gains(), testing::ElementsAre(0.5f));
    EXPECT_TRUE(second.Playing() && Source.Playing());
    Source.Play();  // one frame later it counts as a separate sound
    EXPECT_EQ(gains().size(), 1u);
    second.Play();
    EXPECT_EQ(gains().size(), 2u);
}

}  // namespace
