#include "engine/video/PictureDecoder.h"

#include <vpx/vp8dx.h>
#include <vpx/vpx_decoder.h>

#include <algorithm>
#include <cstdlib>
#include <utility>
#include <vector>

namespace Ashvane::Engine {

namespace {

// Factors to convert YUV to RGB, in 1/256.
struct Recipe {
    int Red, GreenBlue, GreenRed, Blue;
};
constexpr Recipe Standard{409, 100, 208, 516}, HighDefinition{459, 55, 136, 541};

Rgba ToRgba(int brightness, int blue, int red, const Recipe& recipe) {
    const int light = 298 * (brightness - 16) + 128;
    const auto part = [](int value) { return Rgba(std::clamp(value >> 8, 0, 255)); };
    return part(light + recipe.Red * red) | part(light - recipe.GreenBlue * blue - recipe.GreenRed * red) << 8 |
           part(light + recipe.Blue * blue) << 16 | 0xFF000000;
}

vpx_codec_iface_t* DecoderOf(std::string_view codec) {
    return codec == "V_VP9" ? vpx_codec_vp9_dx() : vpx_codec_vp8_dx();
}

const std::uint8_t* Bytes(std::string_view packet) { return reinterpret_cast<const std::uint8_t*>(packet.data()); }

// The pictures in a packet of VP9. When there are several, an index at the end has their lengths in bytes.
std::vector<std::string_view> PicturesIn(std::string_view packet) {
    const std::uint8_t mark = packet.empty() ? 0 : Bytes(packet)[packet.size() - 1];
    const std::size_t count = (mark & 7u) + 1, width = (mark >> 3 & 3u) + 1, indexSize = 2 + count * width;
    const bool hasIndex =
        mark >> 5 == 6 && packet.size() >= indexSize && Bytes(packet)[packet.size() - indexSize] == mark;
    if (!hasIndex) return {packet};
    const std::uint8_t* length = Bytes(packet) + packet.size() - indexSize + 1;
    std::vector<std::string_view> pictures;
    for (std::size_t i = 0; i < count; i++) {
        std::size_t bytes = 0;
        for (std::size_t shift = 0; shift < 8 * width; shift += 8) bytes |= std::size_t(*length++) << shift;
        pictures.push_back(packet.substr(0, bytes));
        packet.remove_prefix(std::min(bytes, packet.size()));
    }
    return pictures;
}

// The longest side of a VP9 picture that depends on earlier ones; 0 when it has the size of one of them. For the others
// the library tells the size. `State::Give` would refuse a huge picture too late: before it asks for the picture's
// memory, the library allocates some for each of its blocks.
unsigned SideOfDependent(std::string_view picture) {
    std::size_t place = 0;
    const auto read = [&](int count) {
        unsigned value = 0;
        for (; count > 0; count--, place++) {
            const unsigned byte = place / 8 < picture.size() ? Bytes(picture)[place / 8] : 0;
            value = value << 1 | (byte >> (7 - place % 8) & 1);
        }
        return value;
    };
    constexpr unsigned HighestProfile = 3;
    read(2);                                 // the same in all pictures
    if (read(2) == HighestProfile) read(1);  // reserved
    const bool isRepeated = read(1) == 1, isDependent = read(1) == 1, isShown = read(1) == 1,
               isResilient = read(1) == 1;
    if (isRepeated || !isDependent || (!isShown && read(1) == 1)) return 0;
    if (!isResilient) read(2);
    read(8 + 3 * 4);  // which pictures it replaces, and the three that it refers to
    for (int reference = 0; reference < 3; reference++) {
        if (read(1) == 1) return 0;
    }
    const unsigned width = read(16) + 1, height = read(16) + 1;
    return std::max(width, height);
}

}  // namespace

struct PictureDecoder::State {
    using Memory = std::unique_ptr<void, void (*)(void*)>;

    vpx_codec_ctx_t Codec{};
    vpx_image_t* Picture = nullptr;  // owned by the codec; valid until the next packet
    std::vector<Memory> Pictures;    // memory that VP9 uses; at its end it doesn't give everything back

    // VP9 asks here for the memory of each picture, once it knows the size. Without memory the packet counts as
    // damaged.
    static int Give(void* state, std::size_t size, vpx_codec_frame_buffer_t* buffer) {
        constexpr std::size_t Border = 512;  // at most so many pixels are added along a side
        constexpr std::size_t Side = MostPixels + Border, Most = Side * Side * 3 / 2;
        Memory memory(size <= Most ? std::calloc(size, 1) : nullptr, std::free);
        if (memory == nullptr) return -1;
        buffer->data = static_cast<std::uint8_t*>(memory.get());
        buffer->size = size;
        static_cast<State*>(state)->Pictures.push_back(std::move(memory));
        return 0;
    }
    static int TakeBack(void* state, vpx_codec_frame_buffer_t* buffer) {
        std::erase_if(static_cast<State*>(state)->Pictures,
                      [&](const Memory& each) { return each.get() == buffer->data; });
        buffer->data = nullptr;
        return 0;
    }
};

unsigned PictureDecoder::LongestSide(std::string_view codec, std::string_view packet) {
    const bool isVp9 = codec == "V_VP9";
    unsigned longest = 0;
    for (const std::string_view picture : isVp9 ? PicturesIn(packet) : std::vector{packet}) {
        vpx_codec_stream_info_t facts{.sz = sizeof facts};
        vpx_codec_peek_stream_info(DecoderOf(codec), Bytes(picture), unsigned(picture.size()), &facts);
        longest = std::max({longest, facts.w, facts.h, isVp9 ? SideOfDependent(picture) : 0});
    }
    return longest;
}

PictureDecoder::PictureDecoder(std::string_view codec) : m_State(std::make_unique<State>()) {
    vpx_codec_dec_init(&m_State->Codec, DecoderOf(codec), nullptr, 0);
    // VP8 doesn't ask, but has only one picture in each packet, which LongestSide measures.
    vpx_codec_set_frame_buffer_functions(&m_State->Codec, &State::Give, &State::TakeBack, m_State.get());
}

PictureDecoder::~PictureDecoder() { vpx_codec_destroy(&m_State->Codec); }

bool PictureDecoder::Decode(std::string_view packet) {
    m_State->Picture = nullptr;
    if (vpx_codec_decode(&m_State->Codec, Bytes(packet), unsigned(packet.size()), nullptr, 0) != VPX_CODEC_OK)
        return false;
    vpx_codec_iter_t next = nullptr;
    while (vpx_image_t* const picture = vpx_codec_get_frame(&m_State->Codec, &next)) m_State->Picture = picture;
    return true;
}

bool PictureDecoder::Show(Pixels& into) const {
    const vpx_image_t* const picture = m_State->Picture;
    if (picture == nullptr || picture->fmt != VPX_IMG_FMT_I420) return false;
    const unsigned width = picture->d_w, height = picture->d_h;
    if (width == 0 || height == 0 || std::max(width, height) > MostPixels) return false;
    if (into.Width() != int(width) || into.Height() != int(height)) into.Take(Pixels(int(width), int(height)));
    const Recipe& recipe = picture->cs == VPX_CS_BT_709 ? HighDefinition : Standard;
    const std::span<Rgba> texels = into.ChangeAll();
    for (unsigned y = 0; y < height; y++) {
        const auto row = [&](int plane, unsigned line) {
            return picture->planes[plane] + int(line) * picture->stride[plane];
        };
        const std::uint8_t *const light = row(VPX_PLANE_Y, y), *const blue = row(VPX_PLANE_U, y / 2),
                                  *const red = row(VPX_PLANE_V, y / 2);
        for (unsigned x = 0; x < width; x++) {
            texels[std::size_t(y) * width + x] = ToRgba(light[x], blue[x / 2] - 128, red[x / 2] - 128, recipe);
        }
    }
    return true;
}

}  // namespace Ashvane::Engine
