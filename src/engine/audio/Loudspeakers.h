#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "engine/audio/AudioDevice.h"
#include "engine/base/Ref.h"

namespace Ashvane::Engine {

// Plays voices with OpenAL. Short clips are decoded once and kept; long ones are decoded in pieces while they play.
// Before a moment in which many sounds would add up to more than the device can play, everything gets quieter.
class Loudspeakers : public AudioDevice {
public:
    // `device`: an open ALCdevice, which the destructor closes. `attributes`: pairs for alcCreateContext. `limits`:
    // lowers the volume of loud moments; without it they are clipped. OpenAL's own limiter, which adds some
    // milliseconds of delay, takes what is still too loud, but it lets peaks reach full scale.
    explicit Loudspeakers(void* device, std::vector<int> attributes = {}, bool limits = true);
    ~Loudspeakers() override;

    void Play(std::span<const Voice> voices) override;
    bool Gone() const override;

private:
    class Channel;
    struct Buffer {
        Ref<const AudioClip> Clip;
        unsigned Id = 0;  // the OpenAL buffer
        int Rate = 0, Channels = 0;
        std::vector<std::int16_t> Samples;  // the same as in the OpenAL buffer, which can't be read
    };

    void DropSilent(std::span<const Voice> voices);
    static bool IsPlayedWhole(const Voice& voice);
    const Buffer& Whole(const AudioClip& clip);
    void KeepHeadroom(std::span<const Voice> voices);
    float PeakAhead(std::span<const Voice> voices);
    double Position(const Voice& voice) const;  // the next sample to be played, in seconds from the clip's start
    void DropUnused();

    void *m_Device, *m_Context;                          // ALCdevice and ALCcontext
    std::map<int, std::unique_ptr<Channel>> m_Channels;  // by id of the source
    // Sounds that have ended in the game, but are still audible for a moment.
    std::vector<std::unique_ptr<Channel>> m_Ending;
    std::map<int, Buffer> m_Whole;  // decoded short clips, by id of the clip
    bool m_Limits;
    float m_Volume = 1;  // of everything together
};

}  // namespace Ashvane::Engine
