// Music, as a part of `AudioSystem`.

#include <algorithm>

#include "core/assets/AddressableUtility.h"
#include "core/time/Task.h"
#include "core/time/TimeDefine.h"
#include "engine/audio/AudioSource.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

namespace {

constexpr float ChangeInterval = 0.1f;  // seconds between two steps of a fade

}  // namespace

void AudioSystem::PlayMusic(const std::string& audioAddress, float volume) {
    const auto arrived = [this, volume](Engine::AudioClip* clip) {
        if (clip == nullptr || !m_Music) return AddressableUtility::Release(clip);
        // Two fades would pull the same volume in different directions. The new fade goes on from
        // the volume where the old one stopped.
        if (m_ChangeTask != nullptr) m_ChangeTask->Interrupt();
        m_ChangeTask = Task::Create(FadeOverTo(Clip(clip), volume));
    };
    AddressableUtility::LoadObject(audioAddress, Engine::BindClosure(*this, arrived));
}

// Fades down, swaps the piece at volume 0, then fades up. From 1, steps of 0.09 reach 0.01 after
// eleven and 0 after the twelfth; no wait follows the last step, so this takes eleven waits, about
// 1.1 seconds.
Engine::Routine AudioSystem::FadeOverTo(Clip clip, float volume) {
    while (m_Music->Volume > 0) {
        m_Music->Volume = std::max(m_Music->Volume - MusicChangeSpeed, 0.0f);
        if (m_Music->Volume > 0) co_yield TimeDefine::GetSeconds(ChangeInterval);
    }
    m_Music->PlayInTurn({std::move(clip)}, true);
    while (m_Music->Volume < volume) {
        // The cap keeps the last step from overshooting: towards 0.5 the volume goes from 0.45 to
        // 0.5, not 0.54.
        m_Music->Volume = std::min(m_Music->Volume + MusicChangeSpeed, volume);
        if (m_Music->Volume < volume) co_yield TimeDefine::GetSeconds(ChangeInterval);
    }
}

void AudioSystem::PlayMusic(std::string fadeIn, std::string loop, float volume) {
    PlayParts({std::move(fadeIn), std::move(loop)}, volume);
}

void AudioSystem::PlayMusic(std::string fadeOut, std::string fadeIn, std::string loop, float volume) {
    PlayParts({std::move(fadeOut), std::move(fadeIn), std::move(loop)}, volume);
}

void AudioSystem::PlayParts(std::vector<std::string> addresses, float volume) {
    if (!m_Music) return;
    if (m_MusicPlayingTask != nullptr) m_MusicPlayingTask->Interrupt();
    m_MusicPlayingTask = Task::Create(OneAfterTheOther(std::move(addresses), volume));
}

Engine::Routine AudioSystem::OneAfterTheOther(std::vector<std::string> addresses, float volume) {
    struct Parts {  // shared with the running loads, which continue when this routine is interrupted
        std::vector<Clip> Clips;
        std::size_t Arrived = 0;
    };
    const auto parts = std::make_shared<Parts>();
    // Each load has a fixed slot, so the parts keep their order whichever arrives first.
    parts->Clips.resize(addresses.size());
    for (std::size_t i = 0; i < addresses.size(); i++) {
        const auto arrived = [parts, i](Engine::AudioClip* clip) {
            parts->Clips[i] = Clip(clip);
            // Counts failed loads too, else one missing part would keep the routine waiting
            // forever.
            parts->Arrived++;
        };
        AddressableUtility::LoadObject(addresses[i], Engine::BindClosure(*this, arrived));
    }
    while (parts->Arrived < addresses.size()) co_yield Engine::Wait::Frame();

    m_Music->Volume = volume;
    // Read before the erase, which can move another part to the back. If only the loop of three
    // parts failed, the fade-in would be last and would repeat forever.
    const bool hasLoop = bool(parts->Clips.back());
    std::erase_if(parts->Clips, [](const Clip& clip) { return !clip; });
    m_Music->PlayInTurn({parts->Clips.begin(), parts->Clips.end()}, hasLoop);
}

void AudioSystem::StopMusic() {
    // Otherwise parts that are still loading would start to play after the stop.
    if (m_MusicPlayingTask != nullptr) m_MusicPlayingTask->Interrupt();
    if (!m_Music) return;
    m_Music->Clip = nullptr;
    m_Music->Stop();
}

void AudioSystem::MuteMusic() {
    if (m_Music) m_Music->Mute = true;
}

void AudioSystem::UnMuteMusic() {
    if (m_Music) m_Music->Mute = false;
}

}  // namespace Ashvane
