/*
 * Plays music and sounds through the static AudioManager and looks at the engine's audio sources
 * to find out what would be heard. A test starts entries, keeps their ids, lets the world run for
 * some frames and then compares volumes or asks whether an entry still exists. Fades and removals
 * happen in the frames, so a change has to be followed by at least one before it is looked for. A
 * lookup by id gives null once the entry has ended.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitWorld.h"
#include "Phone.h"
#include "engine/assets/AssetFile.h"
#include "engine/audio/AudioSource.h"
#include "engine/input/InputState.h"
#include "engine/loop/Time.h"
#include "engine/scene/Callbacks.h"
#include "engine/scene/Objects.h"
#include "kit/runtime/device/HalvexNativeBridge.h"
#include "kit/runtime/sound/AudioManager.h"

namespace Halvexkit {

namespace {

class KitAudio : public testing::Test {
protected:
    KitAudio() {
        // Both clips hold the same recording but are two objects. The manager and Heard tell them
        // apart by address, so one file is enough for two tracks.
        for (Engine::AudioClip* clip : {&Hub, &Fight}) {
            Engine::Faults faults;
            clip->Load(Engine::AssetFile(ASHVANE_CONTENT "/sounds/AU_Hero_Dash.ogg", "", {}), faults);
            EXPECT_FALSE(faults) << faults.Text();
        }
    }

    // The volume of the entry's source; -1 without a source.
    static float Heard(int id) {
        // Only sources on the manager's own object are searched, not those of sounds tied to
        // another object. The entry must still exist, as its clip is read without a check, and
        // with two entries of one clip the first source found is the answer.
        for (const Engine::AudioSource* source : AudioManager::Instance().Object().All<Engine::AudioSource>()) {
            if (source->Clip == AudioManager::GetAudio(id)->Clip()) return source->Volume;
        }
        return -1;
    }
    int Loop(Engine::AudioClip& clip, bool persist = false) { return AudioManager::PlayMusic(&clip, 1, true, persist); }

    // Declared before the clips, so the world exists when they are loaded and is destroyed after
    // them.
    KitWorld World;
    Engine::AudioClip Hub, Fight;  // 0.727 s
};

TEST_F(KitAudio, MusicFadesFromOneTrackToTheNext) {
    EXPECT_EQ(Loop(Hub), 0);
    // With the game's time stopped the fade still has to go on, so it must run on unscaled time.
    Engine::Time::SetScale(0);
    World.Frame(0.25f);
    EXPECT_EQ(Heard(0), 0.25f);
    World.Run(1);
    EXPECT_EQ(Heard(0), 1);

    // The last three numbers are the seconds for fading in, for fading out, and for fading out the
    // track that plays now. After 0.25 s the old track has lost an eighth of its volume, 0.25 / 2,
    // and the new one is half way to 0.5.
    EXPECT_EQ(AudioManager::PlayMusic(&Fight, 0.5f, true, false, 0.5f, 1, 2), 1);
    World.Frame(0.25f);
    EXPECT_EQ(Heard(0), 0.875f) << "in 2 seconds";
    EXPECT_EQ(Heard(1), 0.25f);
    // The two global volumes multiply to 1, so the new track ends its fade at its own 0.5.
    AudioManager::SetGlobalVolume(2);
    AudioManager::SetGlobalMusicVolume(0.5f);
    World.Frame(0.25f);
    EXPECT_EQ(Heard(1), 0.5f);
    World.Run(2, 0.25f);
    EXPECT_EQ(AudioManager::GetAudio(0), nullptr);
    EXPECT_TRUE(AudioManager::AnyMusicPlaying());
}

TEST_F(KitAudio, ASoundStartsAtOnceAndEndsWithItsClip) {
    const int id = AudioManager::PlaySound(&Hub, 0.8f);
    World.Frame();
    EXPECT_EQ(Heard(id), 0.8f);
    World.Run(0.8f);
    EXPECT_EQ(AudioManager::GetSoundAudio(id), nullptr);
    // The source is removed after its entry, so it gets one more frame.
    World.Frame();
    EXPECT_EQ(AudioManager::Instance().Object().Get<Engine::AudioSource>(), nullptr);

    Engine::Files::SetFolder(Engine::Files::Folder::Resources, World.Folder());
    ASSERT_TRUE(Engine::Files::Copy(ASHVANE_CONTENT "/sounds/AU_Hero_Dash.ogg", World.Folder() + "/Dash.ogg").Good);
    EXPECT_NEAR(AudioManager::GetAudio(AudioManager::PlaySound("Dash"))->Clip()->Length(), 0.727f, 0.001f);
    // A clip that isn't found still gives an entry with a valid id. It is dropped in the next
    // frame, so callers may use the id at once.
    const int none = AudioManager::PlaySound("None");
    EXPECT_TRUE(World.Logged("Audio clip is null"));
    EXPECT_NE(AudioManager::GetAudio(none), nullptr);
    World.Frame();
    EXPECT_EQ(AudioManager::GetAudio(none), nullptr);
}

TEST_F(KitAudio, ANumberAfterTheClipIsItsVolume) {
    // An int and a double must both arrive as the volume. If the 2 were taken for the flag that
    // other tests pass in this place, it wouldn't be heard as 2.
    const int whole = AudioManager::PlaySound(&Hub, 2), half = AudioManager::PlaySound(&Fight, 0.5);
    World.Frame();
    EXPECT_EQ(Heard(whole), 2);
    EXPECT_EQ(Heard(half), 0.5f);
}

TEST_F(KitAudio, ClosedChannels) {
    const int music = Loop(Hub), sound = AudioManager::PlaySound(&Fight, true);
    World.Frame();
    AudioManager::SetMusicClose(true);
    AudioManager::SetSoundClose(true);
    EXPECT_EQ(AudioManager::PlaySound(&Fight), -1);
    // Resuming must not get round the closed channel. Music is only paused by it and can go on
    // later, while sounds end for good.
    AudioManager::ResumeAllMusic();
    World.Frame();
    EXPECT_TRUE(AudioManager::GetAudio(music)->Paused());
    EXPECT_EQ(AudioManager::GetAudio(sound), nullptr);
    const int next = Loop(Fight);
    EXPECT_TRUE(AudioManager::GetAudio(next)->Paused());

    AudioManager::SetMusicClose(false);
    AudioManager::SetSoundClose(false);
    World.Frame();
    EXPECT_TRUE(AudioManager::GetAudio(next)->Playing());
    EXPECT_EQ(AudioManager::GetAudio(sound), nullptr) << "sounds don't begin again";
}

TEST_F(KitAudio, TheNextSceneKeepsPersistentAndFreshMusic) {
    const int hub = Loop(Hub, true);
    const int door = AudioManager::PlaySound(&Fight, true);
    World.Frame();
    // No frame passes between this start and the scene's loading, which marks the track as
    // belonging to the new scene. After one frame it counts as old, and the second call of enter
    // removes it.
    const int fresh = Loop(Fight);
    const auto enter = [&] {
        Engine::Callbacks::SceneLoaded(AudioManager::Instance(), Engine::PerWorld<Engine::Scenes>().Current());
    };
    enter();
    EXPECT_NE(AudioManager::GetMusicAudio(hub), nullptr);
    EXPECT_NE(AudioManager::GetMusicAudio(fresh), nullptr);
    EXPECT_EQ(AudioManager::GetSoundAudio(door), nullptr);
    World.Frame();
    enter();
    EXPECT_EQ(AudioManager::GetMusicAudio(fresh), nullptr);
}

TEST_F(KitAudio, SoundsOfAnObjectEndWithIt) {
    Engine::SceneObject& torch = Engine::CreateObject("Torch");
    const int id = AudioManager::PlaySound(&Hub, 1, true, &torch.GetTransform(), 2);
    // The source sits on the torch itself and goes with it, so the reference must not be used
    // after DestroyNow.
    const Engine::AudioSource& source = *torch.Get<Engine::AudioSource>();
    EXPECT_EQ(source.SpatialBlend, 1);
    EXPECT_EQ(source.Pitch, 2);
    Engine::DestroyNow(torch);
    World.Frame();
    EXPECT_EQ(AudioManager::GetAudio(id), nullptr);
}

TEST_F(KitAudio, VolumesFadeInTheirOwnTime) {
    const int id = AudioManager::PlayMusic(&Hub, 1, true, false, 0.5f, 2);
    World.Run(1, 0.25f);
    // Without a time of its own, a lower volume uses the fade-in time: half of 0.5 s takes it from
    // 1 to 0.75. The 7 is limited to 1 and uses the fade-out time, so 0.5 of 2 s adds a quarter of
    // the missing 0.5.
    AudioManager::GetAudio(id)->SetVolume(0.5f);
    World.Frame(0.25f);
    EXPECT_EQ(Heard(id), 0.75f) << "down in the fade-in time";
    World.Run(1, 0.25f);
    AudioManager::GetAudio(id)->SetVolume(7);
    World.Frame(0.5f);
    EXPECT_EQ(Heard(id), 0.625f) << "up to 1 in the fade-out time";
    // The third argument is the volume to begin from: 1 falls to 0.75 in a quarter of a second,
    // whatever was heard before.
    AudioManager::GetAudio(id)->SetVolume(0, 1, 1);
    World.Frame(0.25f);
    EXPECT_EQ(Heard(id), 0.75f);
}

TEST_F(KitAudio, DuplicatesAndIds) {
    AudioManager::SetIgnoreDuplicateMusic(true);
    const int id = Loop(Hub);
    EXPECT_EQ(Loop(Hub), id);
    EXPECT_NE(AudioManager::PlaySound(&Hub), AudioManager::PlaySound(&Hub));
    AudioManager::SetIgnoreDuplicateSounds(true);
    EXPECT_EQ(AudioManager::PlaySound(&Hub), AudioManager::GetSoundAudio(&Hub)->AudioID());
    // These ids count down from -100, which keeps them apart from the manager's own, counted up
    // from 0, and from -1 for no sound.
    EXPECT_EQ(AudioManager::GetNativeAudioId(), -100);
    EXPECT_EQ(AudioManager::GetNativeAudioId(), -101);
}

// A video takes the focus from the window, and its end resumes the music before the focus is back.
TEST_F(KitAudio, MusicThatIsResumedWithoutTheFocusGoesOn) {
    const int music = Loop(Hub);
    World.Run(1.5f);
    AudioManager::PauseAllMusic();
    World.Run(0.5f);
    Engine::PerWorld<Engine::InputState>().Focus(false);
    World.Frame();
    AudioManager::ResumeAllMusic();
    World.Frame();
    EXPECT_TRUE(AudioManager::AnyMusicPlaying());
    Engine::PerWorld<Engine::InputState>().Focus(true);
    World.Frame();
    EXPECT_NE(AudioManager::GetAudio(music), nullptr);
}

TEST_F(KitAudio, ATrackThatFadesOutCanBeginAgain) {
    AudioManager::SetIgnoreDuplicateMusic(true);
    const int first = Loop(Hub);
    World.Run(1.5f);
    Loop(Fight);
    World.Run(0.5f);
    // The first entry is still fading out. The check for duplicates must not return it, or the
    // music would end although it was just asked for.
    const int again = Loop(Hub);
    EXPECT_NE(again, first);
    World.Run(3);
    ASSERT_NE(AudioManager::GetAudio(again), nullptr);
    EXPECT_EQ(AudioManager::GetMusicAudio(&Fight), nullptr);

    Audio& audio = *AudioManager::GetAudio(again);
    // Play has to take back the stop that is under way; otherwise the fade to 0 that follows would
    // end the entry.
    audio.Stop();
    World.Run(0.5f);
    audio.Play();
    audio.SetVolume(0, 0.25f);
    World.Run(1);
    EXPECT_NE(AudioManager::GetAudio(again), nullptr) << "it was muted, not stopped";
}

TEST_F(KitAudio, MusicEndsInTheGivenTimeAlsoWhileItsVolumeChanges) {
    const int music = Loop(Hub);
    World.Run(1.5f);
    AudioManager::GetAudio(music)->SetVolume(0.3f, 5);
    World.Frame(0.25f);
    AudioManager::StopAllMusic(0.5f);
    World.Frame(0.25f);
    // Asking must only read the state. If each question moved the fade on, nine of them would end
    // the music early.
    for (int i = 0; i < 9; i++) EXPECT_TRUE(AudioManager::AnyMusicPlaying()) << "a question doesn't hasten the end";
    World.Frame(0.25f);
    EXPECT_EQ(AudioManager::GetAudio(music), nullptr);
}

TEST_F(KitAudio, ThePhonesOwnSoundsFollowTheSwitch) {
    Phone phone;
    phone.Answers["playSound"] = 5;
    AudioManager::SetSoundClose(true);
    EXPECT_EQ(HalvexNativeBridge::PlaySound("steps", false), -1);
    EXPECT_TRUE(phone.Calls().empty());
    AudioManager::SetSoundClose(false);
    EXPECT_EQ(HalvexNativeBridge::PlaySound("steps", false), 5);
}

}  // namespace

}  // namespace Halvexkit
