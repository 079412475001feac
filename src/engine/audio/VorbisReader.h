#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

namespace Ashvane::Engine {

// Decodes a sound file in memory. The memory must outlive the reader.
class VorbisReader {
public:
    explicit VorbisReader(std::string_view file);
    ~VorbisReader();

    bool Sound() const { return m_File != nullptr; }  // false when the file isn't valid or its sound can't be decoded
    int Rate() const { return m_Rate; }               // samples a second
    int Channels() const { return m_Channels; }
    std::int64_t Samples() const { return m_Samples; }  // of each channel

    void Seek(std::int64_t sample);
    // Fills the span with interleaved samples and returns their number, which is smaller only at the end.
    std::size_t Read(std::span<std::int16_t> into);

private:
    struct File;

    void DropIfBroken(long result);

    std::unique_ptr<File> m_File;
    int m_Rate = 0, m_Channels = 0;
    std::int64_t m_Samples = 0;
};

}  // namespace Ashvane::Engine
