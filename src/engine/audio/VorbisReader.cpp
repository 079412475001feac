/*
 * Decodes Ogg Vorbis data in memory into interleaved 16-bit samples with libvorbisfile. The
 * library fetches its bytes through the static callbacks of `File`, which share one `Position`.
 * The constructor opens the stream and takes its format; `Seek` and `Read` then move the same
 * decoder, so a read goes on where the last one stopped. A null `m_File` means that opening failed
 * or the stream broke later, and both methods then do nothing.
 */
#include "engine/audio/VorbisReader.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <limits>

namespace Ashvane::Engine {

struct VorbisReader::File {
    std::string_view Bytes;
    std::size_t Position = 0;
    OggVorbis_File Stream{};

    // A copy would free the decoder's memory twice, and the library keeps this object's address as
    // its source.
    File() = default;
    File(const File&) = delete;
    File& operator=(const File&) = delete;
    ~File() { ov_clear(&Stream); }

    static std::size_t Read(void* into, std::size_t size, std::size_t count, void* source) {
        File& file = *static_cast<File*>(source);
        const std::size_t bytes = std::min(size * count, file.Bytes.size() - file.Position);
        std::memcpy(into, file.Bytes.data() + file.Position, bytes);
        file.Position += bytes;
        return size > 0 ? bytes / size : 0;
    }
    static int Seek(void* source, ogg_int64_t offset, int whence) {
        File& file = *static_cast<File*>(source);
        const ogg_int64_t from = whence == SEEK_CUR   ? ogg_int64_t(file.Position)
                                 : whence == SEEK_END ? ogg_int64_t(file.Bytes.size())
                                                      : 0;
        // The end itself is a valid position: the library seeks there to learn the length.
        if (from + offset < 0 || from + offset > ogg_int64_t(file.Bytes.size())) return -1;
        file.Position = std::size_t(from + offset);
        return 0;
    }
    static long Tell(void* source) { return long(static_cast<File*>(source)->Position); }
};

VorbisReader::VorbisReader(std::string_view file) : m_File(std::make_unique<File>()) {
    m_File->Bytes = file;
    // Without a close callback, `ov_clear` leaves the bytes alone, which belong to the caller.
    const ov_callbacks fromMemory{&File::Read, &File::Seek, nullptr, &File::Tell};
    if (ov_open_callbacks(m_File.get(), &m_File->Stream, nullptr, 0, fromMemory) != 0) {
        m_File.reset();
        return;
    }
    const vorbis_info* const info = ov_info(&m_File->Stream, -1);
    m_Rate = int(std::min<long>(info->rate, std::numeric_limits<int>::max()));  // 32 bits without a sign
    m_Channels = info->channels;
    // The total is a negative error code when the library can't tell it, which becomes 0 here.
    m_Samples = std::max<std::int64_t>(ov_pcm_total(&m_File->Stream, -1), 0);
}

// Defined here because `unique_ptr` needs the complete `File` to delete it.
VorbisReader::~VorbisReader() = default;

void VorbisReader::Seek(std::int64_t sample) {
    if (m_File == nullptr) return;
    DropIfBroken(ov_pcm_seek(&m_File->Stream, std::clamp<std::int64_t>(sample, 0, m_Samples)));
}

// After this result, the library divides by zero at the next call.
void VorbisReader::DropIfBroken(long result) {
    // From here on `Sound` is false, while the rate, channels and length keep their values.
    if (result == OV_EBADLINK) m_File.reset();
}

std::size_t VorbisReader::Read(std::span<std::int16_t> into) {
    std::size_t filled = 0;
    while (m_File != nullptr && filled < into.size()) {
        int section = 0;
        // One call gives at most a decoded packet's worth, hence the loop. 0, 2, 1 ask for
        // little-endian, 16-bit, signed samples. After 2048 bytes, `filled` grows by 1024 and the
        // next call writes behind them.
        const long bytes = ov_read(&m_File->Stream, reinterpret_cast<char*>(into.data() + filled),
                                   int((into.size() - filled) * sizeof(std::int16_t)), 0, 2, 1, &section);
        if (bytes == OV_HOLE) continue;  // skips a damaged part
        if (bytes <= 0) {
            DropIfBroken(bytes);
            break;
        }
        filled += std::size_t(bytes) / sizeof(std::int16_t);
    }
    return filled;
}

}  // namespace Ashvane::Engine
