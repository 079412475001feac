/*
 * Checks when sounds end, in which order music plays, how it fades, and that clips are let go
 * after use. Each test gets a small content folder and a headless world whose time it moves by
 * frames or seconds. Music is observed on the one source that the fixture creates, by the address
 * and volume of its clip. Sounds report their end through a counter, and the asset store tells
 * which clips are still held.
 */
#include "sounds/AudioSystem.h"

#include <gtest/gtest.h>

#include <fstream>
#include <iterator>

#include "core/systems/SystemController.h"
#include "engine/assets/AssetStore.h"
#include "engine/audio/AudioSource.h"
#include "sounds/AudioElement.h"
#include "sounds/SoundKinds.h"
#include "support/GameWorld.h"
#include "support/SmallContent.h"

namespace Ashvane {
namespace {

// A file that can't be opened gives an empty string, not an error.
std::string FileOf(const std::string& sound) {
    std::ifstream file(ASHVANE_CONTENT "/sounds/" + sound + ".ogg", std::ios::binary);
    return {std::istreambuf_iterator(file), {}};
}

struct Content : Engine::SmallContent {
    Content() {
        Add("Sound", "template", R"({"components": [{"kind": "AudioSource"}, {"kind": "AudioElement"}]})");
        // All clips have the same bytes and so the same length; only their addresses tell them
        // apart.
        for (const char* clip : {"Intro", "Outro", "Loop", "Other"}) Add(clip, "audio clip", FileOf("AU_Hero_Dash"));
    }
};

class AudioSystemTest : public testing::Test, public Engine::Tracked {
public:
    // Public, because test bodies belong to derived classes, which couldn't form a pointer to a
    // protected member through this class's name.
    void OnEnd() { m_Ended++; }
    // Receives the sound once it exists. The lease becomes empty when the sound is gone, which a
    // test checks.
    void KeepSound(AudioElement& sound) {
        m_Sound = &sound;
        sound.PlayEndEvent = Engine::Bind<&AudioSystemTest::OnEnd>(*this);
    }

protected:
    AudioSystemTest() {
        // The parent and its music source have to exist before the systems are started below.
        Engine::SceneObject& parent = Engine::CreateObject("AudioParent");
        Engine::SceneObject& music = Engine::CreateObject("Music");
        music.GetTransform().SetParent(&parent.GetTransform());
        m_Music = &music.Add<Engine::AudioSource>();
        SystemController::ScheduleAllSystem();
        m_World.Frames(3);
    }
    std::string Playing() const { return m_Music->Playing() ? m_Music->Clip->Address : ""; }
    static std::vector<std::string> Held() {  // clips that somebody keeps
        std::vector<std::string> held = Engine::PerWorld<Engine::AssetStore>().StillHeld();
        std::erase(held, "Sound");
        return held;
    }

    // The order of these members matters: the world reads the folder's path, and the audio system
    // is there only after the world. Destruction runs backwards, so the folder outlasts the world.
    Content m_Content;
    GameWorld m_World{m_Content.Path(),
                      {AddCoreKinds, AddSoundKinds, AddCoreSystems, &SystemController::Add<AudioSystem>}};
    AudioSystem& m_Audio = *SystemController::AudioSystem;
    Engine::AudioSource* m_Music = nullptr;
    Engine::Lease<AudioElement> m_Sound;
    int m_Ended = 0;
};

TEST_F(AudioSystemTest, ASoundEndsOnceAndALoopingOneWhenItIsStopped) {
    m_Audio.Play2DSound("Intro", Engine::Bind<&AudioSystemTest::KeepSound>(*this));
    m_World.Run(0.1f);
    EXPECT_EQ(m_Ended, 0);
    m_World.Run(2);
    EXPECT_EQ(m_Ended, 1);
    EXPECT_FALSE(m_Sound);

    m_Audio.Play2DSound("Intro", Engine::Bind<&AudioSystemTest::KeepSound>(*this), true);
    // The same clip ended within about this time when it didn't loop, so an unchanged count shows
    // that it repeats.
    m_World.Run(2);
    EXPECT_EQ(m_Ended, 1);
    // Stopping raises the end event at once, without another frame.
    m_Sound->Stop();
    EXPECT_EQ(m_Ended, 2);
    EXPECT_TRUE(Held().empty());
}

TEST_F(AudioSystemTest, MusicPlaysItsPartsInOrderAndSkipsMissingOnes) {
    m_Audio.PlayMusic("Outro", "Missing", "Loop", 0.5f);
    m_World.Frames(5);
    EXPECT_EQ(Playing(), "Outro");
    EXPECT_EQ(m_Music->Volume, 0.5f);
    m_World.Run(3);
    EXPECT_EQ(Playing(), "Loop");

    m_Audio.PlayMusic("Intro", "Other", 1);
    m_World.Frames(1);
    EXPECT_EQ(Playing(), "Loop");  // until the next piece is loaded
    m_World.Frames(4);
    EXPECT_EQ(Playing(), "Intro");
    m_Audio.PlayMusic("Outro", "Loop", 1);  // in the middle of it
    m_World.Run(3);
    EXPECT_EQ(Playing(), "Loop");
    // The clips of both replaced pieces, and the opening part that has finished, must have been
    // released.
    EXPECT_EQ(Held(), (std::vector<std::string>{"Loop"}));
    m_Audio.StopMusic();
    m_World.Frames(2);
    EXPECT_EQ(Playing(), "");
    EXPECT_TRUE(Held().empty());
}

TEST_F(AudioSystemTest, APieceFadesOverToTheNextWhichGoesOnAndOn) {
    // This piece lacks its second part and the next one its first, so the music must reach "Loop"
    // despite both gaps.
    m_Audio.PlayMusic("Intro", "Missing", 1);
    m_World.Frames(5);
    m_Audio.PlayMusic("Missing", "Loop", 1);
    m_World.Frames(5);
    m_Audio.PlayMusic("Other", 1);
    // The single source fades down before it fades up: after 0.65 seconds the old piece is near
    // 0.46, after 1.3 the new one plays below 0.4, and after 2.5 it has its full volume.
    m_World.Run(0.65f);
    EXPECT_EQ(Playing(), "Loop");
    EXPECT_NEAR(m_Music->Volume, 0.46f, 0.1f);
    m_World.Run(0.65f);
    EXPECT_EQ(Playing(), "Other");
    EXPECT_LT(m_Music->Volume, 0.4f);
    m_World.Run(1.2f);
    EXPECT_EQ(m_Music->Volume, 1);
    EXPECT_TRUE(m_Music->Loop);
    EXPECT_EQ(Held(), (std::vector<std::string>{"Other"}));
}

}  // namespace
}  // namespace Ashvane
