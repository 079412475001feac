#pragma once

#include <memory>
#include <span>

#include "engine/audio/Fwd.h"

namespace Ashvane::Engine {

// One audible sound.
struct Voice {
    int Source = 0;     // instance id of the source
    unsigned Take = 0;  // grows with each Play of the source; a new value restarts the sound
    const AudioClip* Clip = nullptr;
    float At = 0;  // position in the clip in seconds, where a new sound begins
    float Gain = 1, Pitch = 1;
    float Pan = 0;  // from -1 (left) to 1 (right); only for mono clips
    bool Loop = false;
    const AudioClip* Next = nullptr;  // follows without a gap
    int Part = 0;                     // grows by 1 when `Next` has become the clip
};

// Plays the voices. Called once a frame with all of them; sounds that are no longer in the list stop.
class AudioDevice {
public:
    virtual ~AudioDevice() = default;
    virtual void Play(std::span<const Voice> voices) = 0;
    virtual bool Gone() const { return false; }  // unplugged: nothing is heard until another device is opened
};

// The machine's loudspeakers; nullptr when it has none.
std::unique_ptr<AudioDevice> OpenLoudspeakers();

}  // namespace Ashvane::Engine
