#pragma once

#include <memory>
#include <string_view>

#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

// Decodes the pictures of a film in order.
class PictureDecoder {
public:
    static constexpr unsigned MostPixels = 4096;  // along a side, since a damaged header may give any size
    // Of all pictures in the packet, in pixels, as their headers say; 0 when they have the size of earlier ones.
    static unsigned LongestSide(std::string_view codec, std::string_view packet);

    explicit PictureDecoder(std::string_view codec);  // "V_VP8", "V_VP9"
    ~PictureDecoder();

    bool Decode(std::string_view packet);  // false when the packet is damaged or its pictures are too large
    bool Show(Pixels& into) const;         // the last complete picture; false when there is none yet

private:
    struct State;
    std::unique_ptr<State> m_State;
};

}  // namespace Ashvane::Engine
