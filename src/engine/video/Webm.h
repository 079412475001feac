#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace Ashvane::Engine {

// The packets of the first video track and the first audio track of a .webm file, in file order.
struct Webm {
    struct Packet {
        float Time = 0;                    // seconds
        std::size_t Offset = 0, Size = 0;  // position and size in the file
        bool Key = false;                  // a key frame, which is decoded without earlier ones
    };

    float Length = 0;                      // seconds
    std::string PictureCodec, SoundCodec;  // "V_VP8", "V_VP9", "A_VORBIS"; "" when there is no such track
    std::string SoundHeaders;              // the codec headers of the audio track
    std::vector<Packet> Pictures, Sounds;
};

// Reads into an empty Webm up to the first error or the end. Returns the error with its position, or "".
[[nodiscard]] std::string ReadWebm(std::string_view file, Webm& into);

}  // namespace Ashvane::Engine
