#include "engine/render/Sprite.h"

#include "engine/assets/AssetFile.h"
#include "engine/data/Json.h"
#include "engine/render/Png.h"

namespace Ashvane::Engine {

void Texture::Load(const AssetFile& file, Faults& faults) {
    const std::string bytes = file.Bytes(faults);
    if (faults) return;
    std::string mistake;
    if (!ReadPng(bytes, m_Picture, mistake))
        faults.Texts.push_back(file.Name() + ": the picture can't be read: " + mistake);
}

void Sprite::Load(const AssetFile& file, Faults& faults) {
    Texture::Load(file, faults);
    const Json& slice = file.Entry()["slice"];
    const auto side = [&](std::string_view name) { return float(slice[name].Number()); };
    Border = {side("left"), side("bottom"), side("right"), side("top")};
}

}  // namespace Ashvane::Engine
