#include "engine/render/Png.h"

#include <png.h>

namespace Ashvane::Engine {

namespace {

// Refuses larger pictures: such files are damaged, or would fill the memory.
constexpr std::uint64_t MostTexels = 8192 * 8192;

struct PngImage : png_image {
    PngImage() : png_image{} { version = PNG_IMAGE_VERSION; }
    PngImage(const PngImage&) = delete;
    PngImage& operator=(const PngImage&) = delete;
    ~PngImage() { png_image_free(this); }
};

}  // namespace

bool ReadPng(std::string_view file, Pixels& into, std::string& mistake) {
    PngImage image;
    if (png_image_begin_read_from_memory(&image, file.data(), file.size()) == 0) {
        mistake = image.message;
        return false;
    }
    if (std::uint64_t(image.width) * image.height > MostTexels) {
        mistake = "the picture is too large";
        return false;
    }
    image.format = PNG_FORMAT_RGBA;
    Pixels picture(int(image.width), int(image.height), into.Shrinks());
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
    std::string file(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
    png_alloc_size_t size = file.size();
    png_image_write_to_memory(&image, file.data(), &size, 0, picture.Texels().data(), 0, nullptr);
    file.resize(size);
    return file;
}

}  // namespace Ashvane::Engine
