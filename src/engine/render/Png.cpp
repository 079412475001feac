/*
 * Checks, reads and writes PNG files in memory through libpng's simplified interface. CheckPng
 * looks at the header and the checksums without decoding texels. ReadPng decodes into a picture of
 * its own and hands it over only on success, so a damaged file leaves the old picture as it was.
 */
#include "engine/render/Png.h"

#include <cstdint>
#include <cstring>

#include <png.h>
#include <zlib.h>

namespace Ashvane::Engine {

namespace {

// Refuses larger pictures: such files are damaged, or would fill the memory.
constexpr std::uint64_t MostTexels = 8192 * 8192;

// Holds libpng's state and frees it on every way out. libpng expects the version set and the other
// fields zero before the first call. A copy would free the same memory twice.
struct PngImage : png_image {
    PngImage() : png_image{} { version = PNG_IMAGE_VERSION; }
    PngImage(const PngImage&) = delete;
    PngImage& operator=(const PngImage&) = delete;
    ~PngImage() { png_image_free(this); }

    // Reads the header. False when the picture is faulty or too large.
    bool Begin(std::string_view file) {
        if (png_image_begin_read_from_memory(this, file.data(), file.size()) == 0) return false;
        // Multiplied in 64 bits, since in 32 bits 65536 * 65536 would wrap to 0 and pass.
        if (std::uint64_t(width) * height <= MostTexels) return true;
        std::strcpy(message, "the picture is too large");
        return false;
    }
};

// PNG stores the highest byte first: 0, 0, 1, 2 is 258. The cast keeps bytes above 127 from
// turning negative and filling the upper bits.
std::uint32_t NumberAt(std::string_view file, std::size_t at) {
    std::uint32_t number = 0;
    for (const char byte : file.substr(at, 4)) number = number << 8 | std::uint8_t(byte);
    return number;
}

// Compares all parts of the file with their checksums.
bool IsWhole(std::string_view file) {
    constexpr std::size_t Signature = 8, Frame = 12;  // around each part: its length, its type and its checksum
    for (std::size_t at = Signature; at + Frame <= file.size();) {
        const std::size_t length = NumberAt(file, at);
        // The loop's condition keeps this subtraction from going below 0, so a length that runs
        // past the end is found before anything is read there.
        if (length > file.size() - at - Frame) return false;
        // The checksum covers the type and the data, but not the length before them, and it
        // follows directly after the data.
        const std::string_view part = file.substr(at + 4, 4 + length);
        if (crc32(0, reinterpret_cast<const Bytef*>(part.data()), uInt(part.size())) != NumberAt(file, at + 8 + length))
            return false;
        // A file cut off between two parts has only correct checksums, so it counts as whole only
        // when this last part is reached.
        if (part.starts_with("IEND")) return true;
        at += Frame + length;
    }
    return false;
}

}  // namespace

std::optional<PngSize> CheckPng(std::string_view file, std::string& mistake) {
    PngImage image;
    if (image.Begin(file) && IsWhole(file)) return PngSize{int(image.width), int(image.height)};
    // IsWhole leaves no message of its own, unlike Begin.
    mistake = *image.message != 0 ? image.message : "the file is damaged";
    return std::nullopt;
}

bool ReadPng(std::string_view file, Pixels& into, std::string& mistake) {
    PngImage image;
    if (!image.Begin(file)) {
        mistake = image.message;
        return false;
    }
    image.format = PNG_FORMAT_RGBA;
    Pixels picture(int(image.width), int(image.height), into.Shrinks());
    // A stride of 0 tells libpng that the rows follow each other without gaps.
    if (png_image_finish_read(&image, nullptr, picture.ChangeAll().data(), 0, nullptr) == 0) {
        mistake = image.message;
        return false;
    }
    into.Take(std::move(picture));
    return true;
}

std::string WritePng(const Pixels& picture) {
    PngImage image;
    image.width = png_uint_32(picture.Width());
    image.height = png_uint_32(picture.Height());
    image.format = PNG_FORMAT_RGBA;
    // An upper bound that libpng computes from the width, height and format, which must therefore
    // be set before. Writing then puts the real length into `size`.
    std::string file(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
    png_alloc_size_t size = file.size();
    png_image_write_to_memory(&image, file.data(), &size, 0, picture.Texels().data(), 0, nullptr);
    file.resize(size);
    return file;
}

}  // namespace Ashvane::Engine
