/*
 * Loads a sound file and checks it without decoding it all: the Ogg pages must reach their marked
 * end, and the Vorbis headers and the first samples must be readable. The bytes are kept for later
 * decoding.
 */
#include "engine/audio/AudioClip.h"

#include <array>

#include "engine/assets/AssetFile.h"
#include "engine/assets/AssetReferences.h"
#include "engine/audio/VorbisReader.h"
#include "engine/base/Maths.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

namespace {

// Whether the file is complete: its last page is marked as the last and isn't truncated.
bool IsWhole(std::string_view file) {
    constexpr std::size_t Flags = 5, Count = 26, Head = 27;  // offsets in an Ogg page header
    constexpr int IsLast = 4;
    const std::size_t last = file.rfind("OggS");
    if (last == file.npos || file.size() - last < Head || (file[last + Flags] & IsLast) == 0) return false;
    const std::string_view page = file.substr(last);
    // One length byte for each segment follows the header. With three segments of 255, 255 and 10
    // bytes the page needs 27 + 3 + 520 = 550 bytes. The casts matter where char is signed, as 255
    // would count as -1.
    const std::string_view lengths = page.substr(Head, static_cast<unsigned char>(page[Count]));
    std::size_t size = Head + lengths.size();
    for (const char length : lengths) size += static_cast<unsigned char>(length);
    return page.size() >= size;
}

}  // namespace

void AudioClip::Load(const AssetFile& file, Faults& faults) {
    std::string bytes = file.Bytes(faults);
    if (faults) return;
    // Has to come before Read, which takes the bytes away.
    const bool isWhole = IsWhole(bytes);
    if (!Read(std::move(bytes))) {
        faults.Texts.push_back(file.Name() + ": this is no " + Kind);
    } else if (!isWhole) {
        faults.Texts.push_back(file.Name() + ": the sound is cut off");
    }
    if (const Json& volume = file.Entry()["volume"]; volume.IsNumber()) m_Level = Clamp01(float(volume.Number()));
    if (const Json& takes = file.Entry()["takes"]; !takes.IsNull()) Engine::Read(takes, m_OtherTakes, faults);
}

bool AudioClip::Read(std::string file) {
    // Stored first, because the reader works on the member's bytes.
    m_Bytes = std::move(file);
    VorbisReader reader(m_Bytes);
    if (!reader.Sound() || reader.Channels() > 2 || reader.Rate() > 192'000) return false;
    m_Length = float(double(reader.Samples()) / reader.Rate());
    std::array<std::int16_t, 2> first;
    reader.Read(first);  // some damages of the headers show only now
    return reader.Sound();
}

}  // namespace Ashvane::Engine
