#include "engine/render/Sprite.h"

#include <optional>
#include <string>
#include <utility>

#include "engine/assets/AssetFile.h"
#include "engine/assets/AssetStore.h"
#include "engine/base/Error.h"
#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Json.h"
#include "engine/render/Png.h"

namespace Ashvane::Engine {

void Texture::Load(const AssetFile& file, Faults& faults) {
    std::string bytes = file.Bytes(faults);
    if (faults) return;
    std::string mistake;
    const std::optional<PngSize> size = CheckPng(bytes, mistake);
    if (!size) return faults.Texts.push_back(file.Name() + ": the picture can't be read: " + mistake);
    m_Size = {float(size->Width), float(size->Height)};
    const auto decode = [bytes = std::move(bytes), name = file.Name()] {
        Pixels picture(0, 0, true);
        std::string mistake;
        if (!ReadPng(bytes, picture, mistake)) throw Error(name + ": the picture can't be read: " + mistake);
        picture.PrepareLayers();
        return picture;
    };
    // Without a free thread it is decoded when it is first shown, too.
    const std::launch whenShown = std::launch::deferred;
    m_Decoding = std::async(PerWorld<AssetStore>().IsWatched ? std::launch::async | whenShown : whenShown, decode);
}

const Pixels& Texture::Picture() const {
    if (m_Decoding.valid()) Guard::Run([this] { m_Picture.Take(m_Decoding.get()); });
    return m_Picture;
}

void Sprite::Load(const AssetFile& file, Faults& faults) {
    Texture::Load(file, faults);
    const Json& slice = file.Entry()["slice"];
    const auto side = [&](std::string_view name) { return float(slice[name].Number()); };
    Border = {side("left"), side("bottom"), side("right"), side("top")};
}

}  // namespace Ashvane::Engine
