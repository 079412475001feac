#include "engine/audio/AudioClip.h"

#include "engine/assets/AssetFile.h"
#include "engine/audio/VorbisReader.h"

namespace Ashvane::Engine {

void AudioClip::Load(const AssetFile& file, Faults& faults) {
    m_Bytes = file.Bytes(faults);
    if (faults) return;
    const VorbisReader reader(m_Bytes);
    if (!reader.Sound() || reader.Channels() > 2) {
        faults.Texts.push_back(file.Name() + ": this is no Vorbis sound with one or two channels");
        return;
    }
    m_Length = float(double(reader.Samples()) / reader.Rate());
}

}  // namespace Ashvane::Engine
