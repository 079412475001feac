#include "engine/codec/Gzip.h"

#include <zlib.h>

#include <algorithm>
#include <limits>
#include <memory>

#include "engine/base/Error.h"
#include "engine/codec/Bytes.h"

namespace Ashvane::Engine::Codec {

namespace {

constexpr int GzipWindow = 15 + 16;  // zlib's code for the largest window with gzip header and trailer
constexpr std::size_t Piece = 1 << 16;

// Gives zlib the next part of the input: its sizes have 32 bits.
void Feed(z_stream& stream, std::string_view& rest) {
    if (stream.avail_in > 0) return;
    const std::size_t part = std::min<std::size_t>(rest.size(), std::numeric_limits<uInt>::max());
    stream.next_in = const_cast<Bytef*>(Unsigned(rest));
    stream.avail_in = uInt(part);
    rest.remove_prefix(part);
}

// Appends the stream's next output to `text`. Returns zlib's result.
template <class F> int Drain(z_stream& stream, std::string& text, std::size_t room, F step) {
    const std::size_t before = text.size();
    text.resize(before + room);
    stream.next_out = Unsigned(text) + before;
    stream.avail_out = uInt(room);
    const int answer = step();
    text.resize(text.size() - stream.avail_out);
    return answer;
}

}  // namespace

std::string Gzip(std::string_view data) {
    z_stream stream{};
    if (deflateInit2(&stream, 6, Z_DEFLATED, GzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw Error("gzip can't start");
    const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, deflateEnd);
    std::string packed;
    int answer = Z_OK;
    while (answer == Z_OK) {
        Feed(stream, data);
        answer = Drain(stream, packed, Piece, [&] { return deflate(&stream, data.empty() ? Z_FINISH : Z_NO_FLUSH); });
    }
    if (answer != Z_STREAM_END) throw Error("gzip failed");
    return packed;
}

std::optional<std::string> Gunzip(std::string_view packed, std::size_t mostBytes) {
    z_stream stream{};
    if (inflateInit2(&stream, GzipWindow) != Z_OK) throw Error("gzip can't start");
    const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);
    std::string data;
    while (true) {
        Feed(stream, packed);
        // One byte beyond the limit, to tell output that just fits from output that is too long.
        const std::size_t room = std::min(Piece, mostBytes - data.size()) + 1;
        const int answer = Drain(stream, data, room, [&] { return inflate(&stream, Z_NO_FLUSH); });
        if (data.size() > mostBytes) return std::nullopt;
        if (answer == Z_STREAM_END) {
            if (stream.avail_in == 0 && packed.empty()) return data;
            inflateReset(&stream);  // a gzip file may consist of several streams, which are joined
        } else if (answer != Z_OK) {
            return std::nullopt;
        }
    }
}

}  // namespace Ashvane::Engine::Codec
