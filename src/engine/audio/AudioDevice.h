#pragma once

#include <memory>
#include <span>

#include "engine/audio/Fwd.h"

namespace Ashvane::Engine {

// One sound that is to be heard now.
struct Voice {
    int Source = 0;     // the source's id
    unsigned Take = 0;  // counts what this source began; a new one starts anew
    const AudioClip* Clip = nullptr;
    float At = 0;  // seconds of the clip that have passed: where a new one begins
    float Gain = 1, Pitch = 1;
    float Pan = 0;  // -1: left, 1: right; only for clips with one channel
    bool Loop = false;
};

// Makes voices heard: once a frame, all of them. What isn't among them any more falls silent.
class AudioDevice {
public:
    virtual ~AudioDevice() = default;
    virtual void Play(std::span<const Voice> voices) = 0;
};

// The machine's loudspeakers; nullptr when it has none.
std::unique_ptr<AudioDevice> OpenLoudspeakers();

}  // namespace Ashvane::Engine
