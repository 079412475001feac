#pragma once

#include <vector>

#include "engine/audio/AudioDevice.h"

namespace Ashvane::Engine {

class Audio {
public:
    void Step();  // the frame's sound step: the time of all clips passes, unless the game has no focus

    const std::vector<Voice>& Voices() const { return m_Voices; }  // what is to be heard now, for the device

private:
    bool JoinsOneThatBegins(const Voice& voice);

    std::vector<Voice> m_Voices;
    std::vector<std::size_t> m_Begun;  // in this frame, among the voices
};

void AddAudioKinds();  // clips and sources

}  // namespace Ashvane::Engine
