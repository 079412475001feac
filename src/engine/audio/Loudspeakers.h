#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/audio/AudioDevice.h"
#include "engine/base/Ref.h"

namespace Ashvane::Engine {

// Short clips are decoded once and kept; long ones piece by piece while they are heard.
class Loudspeakers : public AudioDevice {
public:
    // The library's own: an open device, which is closed in the end, and pairs of attributes. When it limits, loud
    // moments get quieter as a whole, some milliseconds late; else what is over full scale would be cut off.
    explicit Loudspeakers(void* device, std::vector<int> attributes = {}, bool limits = true);
    ~Loudspeakers() override;

    void Play(std::span<const Voice> voices) override;

private:
    class Channel;
    struct Buffer {
        Ref<const AudioClip> Clip;
        unsigned Id = 0;  // the library's
    };

    void DropSilent(std::span<const Voice> voices);
    unsigned Whole(const AudioClip& clip);
    void DropUnused();

    void *m_Device, *m_Context;                          // the library's
    std::map<int, std::unique_ptr<Channel>> m_Channels;  // by source
    std::vector<std::unique_ptr<Channel>> m_Ending;      // the last moments of clips that have come to their end
    std::map<int, Buffer> m_Whole;                       // by clip
};

}  // namespace Ashvane::Engine
