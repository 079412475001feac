/*
 * Runs samples through the Vorbis encoder and returns the three header packets and the sound
 * packets, without an Ogg container around them. The samples go in all at once; the blocks that
 * the encoder cuts from them are then drained in a loop. At the end its states are cleared in the
 * reverse order of their setup.
 */
#pragma once

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <array>
#include <string>
#include <vector>

namespace Ashvane::Engine {

// Sound as Vorbis packets, for files that tests write. A test that uses it links vorbisenc.
struct VorbisPackets {
    struct Packet {
        std::string Bytes;
        long long End = 0;  // samples of each channel until its end
    };
    std::array<std::string, 3> Heads;
    std::vector<Packet> Sound;
};

// All channels are of the same length.
inline VorbisPackets EncodeVorbis(const std::vector<std::vector<float>>& channels, int rate) {
    // Copies the bytes, because the encoder owns a packet's memory and reuses it.
    const auto bytes = [](const ogg_packet& packet) {
        return std::string(reinterpret_cast<char*>(packet.packet), std::size_t(packet.bytes));
    };
    vorbis_info info;
    vorbis_comment comment;
    vorbis_dsp_state state;
    vorbis_block block;
    vorbis_info_init(&info);
    vorbis_encode_init_vbr(&info, long(channels.size()), rate, 0.1f);
    vorbis_comment_init(&comment);
    vorbis_analysis_init(&state, &info);
    vorbis_block_init(&state, &block);
    ogg_packet heads[3];
    vorbis_analysis_headerout(&state, &comment, &heads[0], &heads[1], &heads[2]);
    VorbisPackets packets{{bytes(heads[0]), bytes(heads[1]), bytes(heads[2])}, {}};

    // Needs at least one channel; the length of the first counts for all.
    const int samples = int(channels.front().size());
    float** const into = vorbis_analysis_buffer(&state, samples);
    for (std::size_t i = 0; i < channels.size(); i++) std::ranges::copy(channels[i], into[i]);
    vorbis_analysis_wrote(&state, samples);
    // Zero samples mark the end of the sound. Without this the encoder would hold back the last
    // blocks.
    vorbis_analysis_wrote(&state, 0);
    while (vorbis_analysis_blockout(&state, &block) == 1) {
        // No packet is asked for here, as the bitrate management hands them out below, possibly
        // none for a block.
        vorbis_analysis(&block, nullptr);
        vorbis_bitrate_addblock(&block);
        ogg_packet packet;
        while (vorbis_bitrate_flushpacket(&state, &packet) != 0) {
            packets.Sound.push_back({bytes(packet), packet.granulepos});
        }
    }
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    return packets;
}

}  // namespace Ashvane::Engine
