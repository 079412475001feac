#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/audio/AudioDevice.h"
#include "engine/base/Ref.h"

namespace Ashvane::Engine {

// Plays voices with OpenAL. Short clips are decoded once and kept; long ones are decoded in pieces while they play.
class Loudspeakers : public AudioDevice {
public:
    // `device`: an open ALCdevice, which the destructor closes. `attributes`: pairs for alcCreateContext. `limits`:
    // uses a limiter, which lowers the volume of loud moments and adds some milliseconds of delay; without it they are
    // clipped.
    explicit Loudspeakers(void* device, std::vector<int> attributes = {}, bool limits = true);
    ~Loudspeakers() override;

    void Play(std::span<const Voice> voices) override;
    bool Gone() const override;

private:
    class Channel;
    struct Buffer {
        Ref<const AudioClip> Clip;
        unsigned Id = 0;  // the OpenAL buffer
    };

    void DropSilent(std::span<const Voice> voices);
    unsigned Whole(const AudioClip& clip);
    void DropUnused();

    void *m_Device, *m_Context;                          // ALCdevice and ALCcontext
    std::map<int, std::unique_ptr<Channel>> m_Channels;  // by id of the source
    // Sounds that have ended in the game, but are still audible for a moment.
    std::vector<std::unique_ptr<Channel>> m_Ending;
    std::map<int, Buffer> m_Whole;  // decoded short clips, by id of the clip
};

}  // namespace Ashvane::Engine
