#include "engine/ui/Typeface.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb-ot.h>
#include <hb.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>

#include "engine/base/Log.h"
#include "engine/data/Faults.h"

namespace Ashvane::Engine {

namespace {

template <auto End> struct EndWith {
    template <class T> void operator()(T* thing) const { End(thing); }
};

// The first existing file is used. Only the first two have Chinese characters.
constexpr std::array Files{
    "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc",
    "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc",
    "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf",
};

}  // namespace

struct Typeface::Library {
    // Mapped instead of read, since it has several megabytes.
    std::unique_ptr<hb_blob_t, EndWith<hb_blob_destroy>> File;
    std::unique_ptr<hb_font_t, EndWith<hb_font_destroy>> Font;
    std::unique_ptr<hb_buffer_t, EndWith<hb_buffer_destroy>> Buffer;
    std::unique_ptr<FT_LibraryRec_, EndWith<FT_Done_FreeType>> Drawing;
    std::unique_ptr<FT_FaceRec_, EndWith<FT_Done_Face>> Face;
    float Units = 1;  // font units for the text's size

    bool Open(const char* path) {
        File.reset(hb_blob_create_from_file(path));
        unsigned size = 0;
        const char* const bytes = hb_blob_get_data(File.get(), &size);
        FT_Library drawing = nullptr;
        FT_Face face = nullptr;
        if (size == 0 || FT_Init_FreeType(&drawing) != 0) return false;
        Drawing.reset(drawing);
        if (FT_New_Memory_Face(drawing, reinterpret_cast<const FT_Byte*>(bytes), FT_Long(size), 0, &face) != 0) {
            return false;
        }
        Face.reset(face);
        if (!FT_IS_SCALABLE(face)) return false;
        const std::unique_ptr<hb_face_t, EndWith<hb_face_destroy>> shapes(hb_face_create(File.get(), 0));
        Font.reset(hb_font_create(shapes.get()));
        Buffer.reset(hb_buffer_create());
        Units = float(face->units_per_EM);
        return true;
    }
};

std::string Typeface::File() {
    const auto found = std::ranges::find_if(Files, [](const char* path) { return std::filesystem::exists(path); });
    return found != Files.end() ? *found : "";
}

Typeface::Typeface() {
    const std::string file = File();
    auto library = std::make_unique<Library>();
    if (file.empty() || !library->Open(file.c_str())) {
        Log::Write(LogLevel::Error, "No text is shown: the package fonts-wqy-microhei isn't installed");
        return;
    }
    if (file != Files.front()) {
        Log::Write(LogLevel::Warning, "Letters may be missing: the package fonts-wqy-microhei isn't installed");
    }
    m_Ascent = float(library->Face->ascender) / library->Units;
    m_LineHeight = float(library->Face->height) / library->Units;
    m_Library = std::move(library);
}

Typeface::~Typeface() = default;

std::vector<Typeface::Glyph> Typeface::Set(std::string_view line) const {
    std::vector<Glyph> glyphs;
    if (m_Library == nullptr || line.empty()) return glyphs;
    hb_buffer_t* const buffer = m_Library->Buffer.get();
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf8(buffer, line.data(), int(line.size()), 0, int(line.size()));
    hb_buffer_guess_segment_properties(buffer);
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_shape(m_Library->Font.get(), buffer, nullptr, 0);

    unsigned count = 0;
    const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* const positions = hb_buffer_get_glyph_positions(buffer, &count);
    glyphs.reserve(count);
    const float em = 1 / m_Library->Units;
    for (unsigned i = 0; i < count; i++) {
        glyphs.push_back({infos[i].codepoint,
                          infos[i].cluster,
                          float(positions[i].x_advance) * em,
                          {float(positions[i].x_offset) * em, float(positions[i].y_offset) * em}});
    }
    return glyphs;
}

void Typeface::CheckLetters(std::string_view text, std::string_view where, Faults& faults) const {
    std::string visible(text);
    std::ranges::replace(visible, '\n', ' ');  // lines are set one by one
    const std::vector<Glyph> glyphs = Set(visible);
    const auto missing = std::ranges::find(glyphs, 0u, &Glyph::Shape);
    if (missing == glyphs.end()) return;
    const auto isInside = [](char byte) { return (byte & 0xC0) == 0x80; };  // a later byte of a letter in UTF-8
    const auto begin = visible.begin() + std::ptrdiff_t(missing->Byte);
    const std::string letter(begin, std::find_if_not(begin + 1, visible.end(), isInside));
    faults.AddAt(where, "the typeface has no letter \"" + letter + "\"");
}

Typeface::Bitmap Typeface::Draw(unsigned shape, float pixels, float shift, bool bold) const {
    if (m_Library == nullptr) return {};
    FT_Face const face = m_Library->Face.get();
    FT_Size_RequestRec size{FT_SIZE_REQUEST_TYPE_NOMINAL, 0, FT_Long(std::lround(pixels * 64)), 0, 0};
    if (FT_Request_Size(face, &size) != 0) return {};
    // Light hinting: only heights are fitted to pixels, so that widths match the layout.
    if (FT_Load_Glyph(face, shape, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return {};
    FT_Outline* const outline = &face->glyph->outline;
    if (bold) {
        // Relative to the text's size; half of it on each side of a stroke. The strokes of Chinese characters, which
        // alone are as wide as the text is high, would close the gaps between them, first of all those that lie.
        const bool isChinese = float(face->glyph->linearHoriAdvance) / 65536 > 0.98f * pixels;
        const Vector2 thicker = isChinese ? Vector2{1.0f / 32, 1.0f / 64} : Vector2{1.0f / 16, 1.0f / 16};
        const auto x = FT_Pos(std::lround(pixels * thicker.x * 64)), y = FT_Pos(std::lround(pixels * thicker.y * 64));
        FT_Outline_EmboldenXY(outline, x, y);
        FT_Outline_Translate(outline, -x / 2, -y / 2);
    }
    FT_Outline_Translate(outline, FT_Pos(std::lround(shift * 64)), 0);
    if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) != 0) return {};

    const FT_Bitmap& drawn = face->glyph->bitmap;
    Bitmap bitmap{face->glyph->bitmap_left, face->glyph->bitmap_top, int(drawn.width), int(drawn.rows), {}};
    bitmap.Cover.reserve(std::size_t(drawn.width) * drawn.rows);
    for (unsigned row = 0; row < drawn.rows; row++) {
        const unsigned char* const from = drawn.buffer + std::ptrdiff_t(row) * drawn.pitch;
        bitmap.Cover.insert(bitmap.Cover.end(), from, from + drawn.width);
    }
    return bitmap;
}

}  // namespace Ashvane::Engine
