#include "kit/runtime/sound/AudioManager.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "engine/assets/Assets.h"
#include "engine/base/PerWorld.h"
#include "engine/scene/Objects.h"
#include "kit/runtime/DebugUtil.h"

namespace Halvexkit {

namespace {

using Clip = Engine::Ref<Engine::AudioClip>;

struct Channel {
    std::map<int, std::unique_ptr<Audio>> Entries;
    float Volume = 1;
    bool Closed = false;
    bool IgnoreDuplicates = false;

    Audio* Find(int id) const {
        const auto entry = Entries.find(id);
        return entry != Entries.end() ? entry->second.get() : nullptr;
    }
    Audio* Find(const Clip& clip) const {
        for (const auto& [id, audio] : Entries) {
            if (audio->Clip() == clip) return audio.get();
        }
        return nullptr;
    }
    // The entry that makes another one with this clip needless. One that fades out isn't heard much longer.
    const Audio* Duplicate(const Clip& clip) const {
        if (!IgnoreDuplicates) return nullptr;
        for (const auto& [id, audio] : Entries) {
            if (audio->Clip() == clip && !audio->Stopping()) return audio.get();
        }
        return nullptr;
    }
    template <class F> void ForEach(F&& action) const {
        for (const auto& [id, audio] : Entries) std::invoke(action, *audio);
    }
    void Update(float globalVolume) {
        std::erase_if(Entries, [&](const auto& entry) {
            entry.second->Update(Volume, globalVolume);
            return !entry.second->Playing() && !entry.second->Paused();
        });
    }
};

struct State {
    Channel Music, Sounds;
    float Volume = 1;
    int NextId = 0, NextNativeId = -100;
    Engine::Ref<AudioManager> Manager;
};

State& All() { return Engine::PerWorld<State>(); }
Channel& Music() { return All().Music; }
Channel& Sounds() { return All().Sounds; }

void WarnWithout(const Clip& clip) {
    if (!clip) DebugUtil::LogWarning("Sound Manager: Audio clip is null, cannot play music");
}

Audio& Begin(Channel& channel, const Audio::Start& start) {
    auto audio = std::make_unique<Audio>(All().NextId++, start, AudioManager::Instance().GetTransform());
    return *channel.Entries.emplace(audio->AudioID(), std::move(audio)).first->second;
}

}  // namespace

AudioManager& AudioManager::Instance() {
    Engine::Ref<AudioManager>& manager = All().Manager;
    if (manager) return *manager;
    manager = Engine::FindFirst<AudioManager>();
    if (!manager) manager = &Engine::CreateObject("AudioManager").Add<AudioManager>();
    Engine::Persist(manager->Object());
    return *manager;
}

float AudioManager::GlobalVolume() { return All().Volume; }
void AudioManager::SetGlobalVolume(float volume) { All().Volume = volume; }
float AudioManager::GlobalMusicVolume() { return Music().Volume; }
void AudioManager::SetGlobalMusicVolume(float volume) { Music().Volume = volume; }
float AudioManager::GlobalSoundsVolume() { return Sounds().Volume; }
void AudioManager::SetGlobalSoundsVolume(float volume) { Sounds().Volume = volume; }

bool AudioManager::MusicClose() { return Music().Closed; }
void AudioManager::SetMusicClose(bool close) {
    Music().Closed = close;
    if (close) {
        PauseAllMusic();
    } else {
        ResumeAllMusic();
    }
}
bool AudioManager::SoundClose() { return Sounds().Closed; }
void AudioManager::SetSoundClose(bool close) {
    Sounds().Closed = close;
    if (close) StopAllSounds();
}

bool AudioManager::IgnoreDuplicateMusic() { return Music().IgnoreDuplicates; }
void AudioManager::SetIgnoreDuplicateMusic(bool ignore) { Music().IgnoreDuplicates = ignore; }
bool AudioManager::IgnoreDuplicateSounds() { return Sounds().IgnoreDuplicates; }
void AudioManager::SetIgnoreDuplicateSounds(bool ignore) { Sounds().IgnoreDuplicates = ignore; }

int AudioManager::PlayMusic(Clip clip, float volume, bool loop, bool persist, float fadeInSeconds, float fadeOutSeconds,
                            float currentMusicFadeOutSeconds, Engine::Transform* sourceTransform) {
    WarnWithout(clip);
    const Audio* const same = Music().Duplicate(clip);
    if (same != nullptr) return same->AudioID();
    StopAllMusic(currentMusicFadeOutSeconds);
    Audio& audio = Begin(Music(), {Audio::AudioType::Music, clip, loop, persist, volume, fadeInSeconds, fadeOutSeconds,
                                   sourceTransform});
    if (Music().Closed) audio.Pause();
    return audio.AudioID();
}

int AudioManager::PlaySound(Clip clip, float volume, bool loop, Engine::Transform* sourceTransform, float pitch) {
    WarnWithout(clip);
    if (Sounds().Closed) return -1;
    const Audio* const same = Sounds().Duplicate(clip);
    if (same != nullptr) return same->AudioID();
    Audio& audio = Begin(Sounds(), {Audio::AudioType::Sound, clip, loop, false, volume, 0, 0, sourceTransform});
    audio.SetPitch(pitch);
    return audio.AudioID();
}

int AudioManager::PlaySound(const std::string& soundName) {
    return PlaySound(Clip(Engine::Assets::Resource<Engine::AudioClip>(soundName)));
}

void AudioManager::StopAllMusic(float fadeOutSeconds) {
    Music().ForEach([&](Audio& audio) {
        if (fadeOutSeconds > 0) audio.SetFadeOutSeconds(fadeOutSeconds);
        audio.Stop();
    });
}

void AudioManager::StopAllSounds() { Sounds().ForEach(&Audio::Stop); }

void AudioManager::StopAll(float fadeOutSeconds) {
    StopAllMusic(fadeOutSeconds);
    StopAllSounds();
}

void AudioManager::StopSoundById(int soundId) {
    if (Audio* const audio = Sounds().Find(soundId)) audio->Stop();
}

void AudioManager::PauseAllMusic() { Music().ForEach(&Audio::Pause); }
void AudioManager::PauseAllSounds() { Sounds().ForEach(&Audio::Pause); }
void AudioManager::PauseAll() {
    PauseAllMusic();
    PauseAllSounds();
}

void AudioManager::ResumeAllMusic() {
    if (!Music().Closed) Music().ForEach(&Audio::Resume);
}
void AudioManager::ResumeAllSounds() { Sounds().ForEach(&Audio::Resume); }
void AudioManager::ResumeAll() {
    ResumeAllMusic();
    ResumeAllSounds();
}

bool AudioManager::AnyMusicPlaying() {
    return std::ranges::any_of(Music().Entries, [](const auto& entry) { return entry.second->Playing(); });
}

Audio* AudioManager::GetMusicAudio(int id) { return Music().Find(id); }
Audio* AudioManager::GetSoundAudio(int id) { return Sounds().Find(id); }
Audio* AudioManager::GetAudio(int id) {
    Audio* const music = GetMusicAudio(id);
    return music != nullptr ? music : GetSoundAudio(id);
}
Audio* AudioManager::GetMusicAudio(Clip clip) { return Music().Find(clip); }
Audio* AudioManager::GetSoundAudio(Clip clip) { return Sounds().Find(clip); }
Audio* AudioManager::GetAudio(Clip clip) {
    Audio* const music = GetMusicAudio(clip);
    return music != nullptr ? music : GetSoundAudio(clip);
}

int AudioManager::GetNativeAudioId() { return All().NextNativeId--; }

void AudioManager::OnFrame() {
    Music().Update(All().Volume);
    Sounds().Update(All().Volume);
}

// Ends the clips of the last scene. Music that was started for the new scene hasn't been updated yet, and continues.
void AudioManager::OnSceneLoaded(Engine::Scene&) {
    std::erase_if(Music().Entries,
                  [](const auto& entry) { return !entry.second->Persist() && entry.second->Activated(); });
    Sounds().Entries.clear();
}

}  // namespace Halvexkit
