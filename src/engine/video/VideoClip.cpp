/*
 * Turns the bytes of a .webm file into a film that can be played. ReadWebm notes where each packet
 * lies in m_Bytes, Load then rejects films without usable pictures, settles the length and hands
 * over to ReadSound. Pictures stay encoded here. Packets are offsets into m_Bytes, so those bytes
 * must stay unchanged as long as the film is used.
 */
#include "engine/video/VideoClip.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/assets/AssetFile.h"
#include "engine/base/Log.h"
#include "engine/video/OggSound.h"
#include "engine/video/PictureDecoder.h"

namespace Ashvane::Engine {

void VideoClip::Load(const AssetFile& file, Faults& faults) {
    m_Bytes = file.Bytes(faults);
    if (faults) return;
    const std::string mistake = ReadWebm(m_Bytes, m_Film);
    const bool known = m_Film.PictureCodec == "V_VP8" || m_Film.PictureCodec == "V_VP9";
    if (m_Film.Pictures.empty() || !known) {
        faults.Texts.push_back(file.Name() + ": " + (mistake.empty() ? "it has no VP8 or VP9 pictures" : mistake));
        return;
    }
    // Runs only once the codec is known to be VP8 or VP9. One picture above the limit rejects the
    // whole film.
    const auto isTooLarge = [&](const Webm::Packet& picture) {
        return PictureDecoder::LongestSide(m_Film.PictureCodec, Packet(picture)) > PictureDecoder::MostPixels;
    };
    if (std::ranges::any_of(m_Film.Pictures, isTooLarge)) {
        faults.Texts.push_back(fmt::format("{}: its pictures have more than {} pixels along a side", file.Name(),
                                           PictureDecoder::MostPixels));
        return;
    }
    // The packets before the mistake are usable, but the header may still give the full length, so
    // the time of the last picture read replaces it.
    if (!mistake.empty()) {
        Log::Write(LogLevel::Warning, file.Name() + ": " + mistake + "; it plays as far as it goes");
        m_Film.Length = m_Film.Pictures.back().Time;
    }
    if (m_Film.Length <= 0) m_Film.Length = m_Film.Pictures.back().Time;
    ReadSound(file);
}

void VideoClip::ReadSound(const AssetFile& file) {
    if (m_Film.SoundCodec.empty()) return;
    std::vector<std::string_view> packets;
    packets.reserve(m_Film.Sounds.size());
    for (const Webm::Packet& packet : m_Film.Sounds) packets.push_back(Packet(packet));
    // Stays local until the Vorbis data has been read, so Sound() is nullptr after a failure and
    // the film plays silently.
    auto sound = std::make_unique<AudioClip>();
    const bool good = m_Film.SoundCodec == "A_VORBIS" && sound->Read(MakeOggSound(m_Film.SoundHeaders, packets));
    if (good) {
        sound->Name = Name;
        m_Sound = std::move(sound);
    } else {
        Log::Write(LogLevel::Warning,
                   fmt::format("{}: its sound isn't heard: it is no {}", file.Name(), AudioClip::Kind));
    }
}

}  // namespace Ashvane::Engine
