#pragma once

#include <vector>

#include "engine/audio/AudioDevice.h"

namespace Ashvane::Engine {

class Audio {
public:
    void Step();  // the frame's audio step: advances all clips, unless the game has lost its focus

    const std::vector<Voice>& Voices() const { return m_Voices; }  // the audible voices, for the device

private:
    bool JoinsOneThatBegins(const Voice& voice);

    std::vector<Voice> m_Voices;
    std::vector<std::size_t> m_Begun;  // indices of the voices that began in this frame
};

void AddAudioKinds();  // clips and sources

}  // namespace Ashvane::Engine
