#include "engine/video/OggSound.h"

#include <ogg/ogg.h>
#include <vorbis/codec.h>

#include <array>
#include <optional>

namespace Ashvane::Engine {

namespace {

using Headers = std::array<std::string_view, 3>;

// Byte 2, the sizes of the first two headers as sums of bytes (Xiph lacing), then the three headers.
std::optional<Headers> Split(std::string_view text) {
    if (text.empty() || text[0] != 2) return {};
    std::size_t index = 1;
    std::array<std::size_t, 3> sizes{};
    for (std::size_t i = 0; i < 2; i++) {
        unsigned char part = 255;
        while (part == 255) {
            if (index >= text.size()) return {};
            sizes[i] += part = static_cast<unsigned char>(text[index++]);
        }
    }
    if (sizes[0] + sizes[1] > text.size() - index) return {};
    sizes[2] = text.size() - index - sizes[0] - sizes[1];
    Headers headers;
    for (std::size_t i = 0; i < 3; index += sizes[i++]) headers[i] = text.substr(index, sizes[i]);
    return headers;
}

ogg_packet Packet(std::string_view bytes, ogg_int64_t number) {
    ogg_packet packet{};
    packet.packet = reinterpret_cast<unsigned char*>(const_cast<char*>(bytes.data()));  // libogg only reads it
    packet.bytes = long(bytes.size());
    packet.b_o_s = number == 0 ? 1 : 0;
    packet.packetno = number;
    return packet;
}

class Writer {
public:
    Writer() {
        ogg_stream_init(&m_Stream, 1);
        vorbis_info_init(&m_Info);
        vorbis_comment_init(&m_Comment);
    }
    ~Writer() {
        vorbis_comment_clear(&m_Comment);
        vorbis_info_clear(&m_Info);
        ogg_stream_clear(&m_Stream);
    }
    Writer(const Writer&) = delete;
    Writer& operator=(const Writer&) = delete;

    bool AddHeaders(const Headers& headers) {
        for (const std::string_view header : headers) {
            ogg_packet packet = Packet(header, m_Count++);
            if (vorbis_synthesis_headerin(&m_Info, &m_Comment, &packet) != 0) return false;
            ogg_stream_packetin(&m_Stream, &packet);
        }
        TakePages(ogg_stream_flush);
        return true;
    }

    // The granule position is the end of the packet's samples. Vorbis blocks overlap by half, so a packet adds a
    // quarter of its own and of the previous block.
    void Add(std::string_view bytes, bool last) {
        ogg_packet packet = Packet(bytes, m_Count++);
        const long block = vorbis_packet_blocksize(&m_Info, &packet);
        if (block <= 0) return;  // damaged
        if (m_Block > 0) m_Samples += (m_Block + block) / 4;
        m_Block = block;
        packet.granulepos = m_Samples;
        packet.e_o_s = last ? 1 : 0;
        ogg_stream_packetin(&m_Stream, &packet);
        TakePages(ogg_stream_pageout);
    }

    std::string Finish() {
        TakePages(ogg_stream_flush);
        return std::move(m_File);
    }

private:
    void TakePages(int (*next)(ogg_stream_state*, ogg_page*)) {
        ogg_page page;
        while (next(&m_Stream, &page) != 0) {
            m_File.append(reinterpret_cast<const char*>(page.header), std::size_t(page.header_len));
            m_File.append(reinterpret_cast<const char*>(page.body), std::size_t(page.body_len));
        }
    }

    ogg_stream_state m_Stream{};
    vorbis_info m_Info{};
    vorbis_comment m_Comment{};
    std::string m_File;
    ogg_int64_t m_Count = 0, m_Samples = 0;
    long m_Block = 0;  // block size of the previous packet, in samples
};

}  // namespace

std::string MakeOggSound(std::string_view headers, std::span<const std::string_view> packets) {
    const std::optional<Headers> parts = Split(headers);
    Writer writer;
    if (!parts || !writer.AddHeaders(*parts)) return {};
    for (std::size_t i = 0; i < packets.size(); i++) writer.Add(packets[i], i + 1 == packets.size());
    return writer.Finish();
}

}  // namespace Ashvane::Engine
