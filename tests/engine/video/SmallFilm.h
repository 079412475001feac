#pragma once

#include <vpx/vp8cx.h>
#include <vpx/vpx_encoder.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <string>
#include <vector>

#include "support/EncodeVorbis.h"

namespace Ashvane::Engine {

// Writes small .webm files: 10 frames a second, each in one grey, with a quiet tone if wanted.
class SmallFilm {
public:
    static constexpr int Width = 64, Height = 32;

    static std::string Make(const std::vector<int>& greys, bool sound = false) {
        SmallFilm film;
        if (sound) film.EncodeSound(double(greys.size()) / 10);
        film.EncodePictures(greys);
        std::ranges::stable_sort(film.m_Blocks, {}, &Block::Time);
        return film.Write(double(greys.size()) * 100);
    }

private:
    struct Block {
        int Track, Time;  // milliseconds
        bool Key;
        std::string Bytes;
    };

    // An element of the file: its id, its size in eight bytes, its content.
    static std::string Element(std::uint32_t id, const std::string& content) {
        std::string bytes;
        for (int shift = 24; shift >= 0; shift -= 8) {
            if (id >> shift != 0) bytes += char(id >> shift & 0xFF);
        }
        bytes += char(1);
        for (int shift = 48; shift >= 0; shift -= 8) bytes += char(std::uint64_t(content.size()) >> shift & 0xFF);
        return bytes + content;
    }
    static std::string Number(std::uint32_t id, std::uint32_t value) {
        std::string bytes;
        for (int shift = 24; shift >= 0; shift -= 8) bytes += char(value >> shift & 0xFF);
        return Element(id, bytes);
    }
    static std::string Float(std::uint32_t id, double value) {
        std::uint64_t bits = 0;
        std::memcpy(&bits, &value, sizeof bits);
        std::string bytes;
        for (int shift = 56; shift >= 0; shift -= 8) bytes += char(bits >> shift & 0xFF);
        return Element(id, bytes);
    }

    std::string Write(double milliseconds) const {
        std::string tracks =
            Element(0xAE, Number(0xD7, 1) + Number(0x73C5, 1) + Number(0x83, 1) + Element(0x86, "V_VP8") +
                              Element(0xE0, Number(0xB0, Width) + Number(0xBA, Height)));
        if (!m_Headers.empty()) {
            tracks +=
                Element(0xAE, Number(0xD7, 2) + Number(0x73C5, 2) + Number(0x83, 2) + Element(0x86, "A_VORBIS") +
                                  Element(0x63A2, m_Headers) + Element(0xE1, Float(0xB5, 8000) + Number(0x9F, 1)));
        }
        std::string cluster = Number(0xE7, 0);
        for (const Block& block : m_Blocks) {
            const std::string head{char(0x80 | block.Track), char(block.Time >> 8), char(block.Time & 0xFF),
                                   char(block.Key ? 0x80 : 0)};
            cluster += Element(0xA3, head + block.Bytes);
        }
        const std::string info = Number(0x2AD7B1, 1'000'000) + Float(0x4489, milliseconds) + Element(0x4D80, "test") +
                                 Element(0x5741, "test");
        return Element(0x1A45DFA3, Element(0x4282, "webm") + Number(0x4287, 2) + Number(0x4285, 2)) +
               Element(0x18538067,
                       Element(0x1549A966, info) + Element(0x1654AE6B, tracks) + Element(0x1F43B675, cluster));
    }

    void EncodePictures(const std::vector<int>& greys) {
        vpx_codec_enc_cfg_t settings;
        vpx_codec_enc_config_default(vpx_codec_vp8_cx(), &settings, 0);
        settings.g_w = Width, settings.g_h = Height;
        settings.g_timebase = {1, 10};
        settings.g_lag_in_frames = 0;
        vpx_codec_ctx_t codec;
        vpx_codec_enc_init(&codec, vpx_codec_vp8_cx(), &settings, 0);
        vpx_image_t* const picture = vpx_img_alloc(nullptr, VPX_IMG_FMT_I420, Width, Height, 1);
        for (std::size_t i = 0; i < greys.size(); i++) {
            std::fill_n(picture->img_data, picture->stride[0] * Height, std::uint8_t(16 + greys[i] * 219 / 255));
            std::fill(picture->planes[1], picture->planes[2] + picture->stride[2] * Height / 2, std::uint8_t(128));
            vpx_codec_encode(&codec, picture, vpx_codec_pts_t(i), 1, 0, VPX_DL_GOOD_QUALITY);
            vpx_codec_iter_t next = nullptr;
            while (const vpx_codec_cx_pkt_t* packet = vpx_codec_get_cx_data(&codec, &next)) {
                if (packet->kind != VPX_CODEC_CX_FRAME_PKT) continue;
                const auto& frame = packet->data.frame;
                m_Blocks.push_back({1, int(i) * 100, (frame.flags & VPX_FRAME_IS_KEY) != 0,
                                    std::string(static_cast<const char*>(frame.buf), frame.sz)});
            }
        }
        vpx_img_free(picture);
        vpx_codec_destroy(&codec);
    }

    void EncodeSound(double seconds) {
        constexpr int Rate = 8000;
        std::vector<float> tone(std::size_t(seconds * Rate));
        for (std::size_t i = 0; i < tone.size(); i++) tone[i] = 0.2f * std::sin(float(i) * 0.3f);
        const VorbisPackets packets = EncodeVorbis({tone}, Rate);
        m_Headers = "\2";
        for (const std::size_t size : {packets.Heads[0].size(), packets.Heads[1].size()}) {
            m_Headers += std::string(size / 255, char(255)) + char(size % 255);
        }
        for (const std::string& head : packets.Heads) m_Headers += head;
        for (const auto& [bytes, end] : packets.Sound) m_Blocks.push_back({2, int(end * 1000 / Rate), true, bytes});
    }

    std::vector<Block> m_Blocks;
    std::string m_Headers;
};

}  // namespace Ashvane::Engine
