#pragma once

#include <string>

#include "engine/assets/Asset.h"

namespace Ashvane::Engine {

// A sound file (.ogg). It stays as it is in memory; whoever is heard decodes it.
class AudioClip : public Asset {
public:
    void Load(const AssetFile& file, Faults& faults) override;

    [[nodiscard]] bool Read(std::string file);  // false: this is no Vorbis sound with one or two channels

    float Length() const { return m_Length; }  // seconds
    float Level() const { return m_Level; }    // how loud it is among all sounds: the catalogue's "volume"
    const std::string& Bytes() const { return m_Bytes; }

private:
    std::string m_Bytes;
    float m_Length = 0, m_Level = 1;
};

}  // namespace Ashvane::Engine
