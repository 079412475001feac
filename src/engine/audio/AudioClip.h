#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Ref.h"

namespace Ashvane::Engine {

// A sound file (.ogg). The file stays in memory undecoded; the audio device decodes it.
class AudioClip : public Asset {
public:
    void Load(const AssetFile& file, Faults& faults) override;

    // What clips may be, for messages.
    static constexpr const char* Kind = "Vorbis sound with one or two channels and at most 192,000 samples a second";
    [[nodiscard]] bool Read(std::string file);  // false for another kind of file

    float Length() const { return m_Length; }  // seconds
    float Level() const { return m_Level; }    // volume relative to other clips: the catalogue's "volume"
    const std::string& Bytes() const { return m_Bytes; }
    // Other recordings of the same sound: the catalogue's "takes". They stay loaded together with this one.
    const std::vector<Ref<AudioClip>>& OtherTakes() const { return m_OtherTakes; }

private:
    std::string m_Bytes;
    std::vector<Ref<AudioClip>> m_OtherTakes;
    float m_Length = 0, m_Level = 1;
};

}  // namespace Ashvane::Engine
