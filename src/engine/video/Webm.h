#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace Ashvane::Engine {

// What a .webm file holds: the packets of its first picture track and first sound track, in the order of the file.
struct Webm {
    struct Packet {
        float Time = 0;                    // seconds
        std::size_t Offset = 0, Size = 0;  // in the file
        bool Key = false;                  // a picture that needs none before it
    };

    float Length = 0;                      // seconds
    std::string PictureCodec, SoundCodec;  // "V_VP8", "V_VP9", "A_VORBIS"; empty: there is no such track
    std::string SoundHeaders;              // what the sound's decoder has to know first
    std::vector<Packet> Pictures, Sounds;
};

// Fills an empty one with everything up to the first mistake, which is told with its position, or up to the end.
[[nodiscard]] std::string ReadWebm(std::string_view file, Webm& into);

}  // namespace Ashvane::Engine
