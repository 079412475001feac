#pragma once

#include <memory>

#include "engine/assets/Asset.h"
#include "engine/audio/AudioClip.h"
#include "engine/video/Webm.h"

namespace Ashvane::Engine {

// A film: a .webm file with VP8 or VP9 video and optional Vorbis audio. A truncated file plays up to its end.
class VideoClip : public Asset {
public:
    void Load(const AssetFile& file, Faults& faults) override;

    float Length() const { return m_Film.Length; }  // seconds
    AudioClip* Sound() { return m_Sound.get(); }    // the first audio track; nullptr without one
    const Webm& Film() const { return m_Film; }
    std::string_view Packet(const Webm::Packet& packet) const {
        return std::string_view(m_Bytes).substr(packet.Offset, packet.Size);
    }

private:
    void ReadSound(const AssetFile& file);

    std::string m_Bytes;
    Webm m_Film;
    std::unique_ptr<AudioClip> m_Sound;
};

}  // namespace Ashvane::Engine
