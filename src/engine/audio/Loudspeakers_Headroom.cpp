// The limiter of `Loudspeakers`. Short sounds are decoded before they start, so the peaks of the mix are known early.

#include <AL/al.h>

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/audio/AudioClip.h"
#include "engine/audio/Loudspeakers.h"

namespace Ashvane::Engine {

void Loudspeakers::KeepHeadroom(std::span<const Voice> voices) {
    constexpr float Highest = 0.78f;  // -2.2 dB: what `PeakAhead` doesn't know about the mix comes on top
    constexpr float Rise = 0.1f;      // per frame, after a loud moment
    m_Volume = std::min({1.0f, m_Volume + Rise, Highest / std::max(PeakAhead(voices), Highest)});
    alListenerf(AL_GAIN, m_Volume);
}

// The highest peak until some frames later, since frames can be late.
float Loudspeakers::PeakAhead(std::span<const Voice> voices) {
    constexpr int Rate = 44100;
    constexpr float FullScale = 32768, OfLongClips = 0.6f;  // their peaks are seldom above this part of full scale
    std::array<std::array<float, 2>, Rate / 10> mix{};
    float longClips = 0;
    for (const Voice& voice : voices) {
        if (!IsPlayedWhole(voice)) {
            longClips += voice.Gain * OfLongClips;
            continue;
        }
        const Buffer& sound = Whole(*voice.Clip);
        const std::size_t count = sound.Samples.size() / std::size_t(sound.Channels);
        // OpenAL plays a mono clip from the middle with 0.6 of its volume on each side.
        const float share = sound.Channels == 1 ? std::min(0.6f + 0.7f * std::abs(voice.Pan), 1.0f) : 1;
        const double step = double(sound.Rate) * std::max(double(voice.Pitch), 0.0) / Rate;
        double at = Position(voice) * sound.Rate;
        for (auto& [left, right] : mix) {
            if (std::size_t(at) >= count) break;
            const std::int16_t* const values = &sound.Samples[std::size_t(at) * std::size_t(sound.Channels)];
            left += voice.Gain * share * float(values[0]) / FullScale;
            right += voice.Gain * share * float(values[sound.Channels - 1]) / FullScale;
            at += step;
        }
    }
    float peak = 0;
    for (const auto& [left, right] : mix) peak = std::max({peak, std::abs(left), std::abs(right)});
    return peak + longClips;
}

}  // namespace Ashvane::Engine
