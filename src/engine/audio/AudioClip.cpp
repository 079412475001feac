#include "engine/audio/AudioClip.h"

#include "engine/assets/AssetFile.h"
#include "engine/audio/VorbisReader.h"
#include "engine/base/Maths.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

void AudioClip::Load(const AssetFile& file, Faults& faults) {
    std::string bytes = file.Bytes(faults);
    if (faults) return;
    if (!Read(std::move(bytes))) {
        faults.Texts.push_back(file.Name() + ": this is no Vorbis sound with one or two channels");
    }
    if (const Json& volume = file.Entry()["volume"]; volume.IsNumber()) m_Level = Clamp01(float(volume.Number()));
}

bool AudioClip::Read(std::string file) {
    m_Bytes = std::move(file);
    const VorbisReader reader(m_Bytes);
    if (!reader.Sound() || reader.Channels() > 2) return false;
    m_Length = float(double(reader.Samples()) / reader.Rate());
    return true;
}

}  // namespace Ashvane::Engine
