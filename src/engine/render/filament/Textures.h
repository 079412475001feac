#pragma once

#include <unordered_map>

#include "engine/base/Ref.h"
#include "engine/render/Pixels.h"
#include "engine/render/filament/Owned.h"

namespace Ashvane::Engine {

// The textures of pictures, kept as long as the picture in memory.
class Textures {
public:
    explicit Textures(filament::Engine& engine) : m_Engine(engine) {}

    struct Kept {
        Ref<const Pixels> Source;
        Owned<filament::Texture> Texture;
        int Number = 0;  // changes when the texture is recreated
    };
    const Kept& Of(const Pixels* pixels);  // nullptr gives plain white. Uploads changed rows
    void DropUnused();

private:
    void Take(filament::Texture& texture, const Pixels& pixels, Pixels::Rows rows);

    filament::Engine& m_Engine;
    Pixels m_White = OneWhite();
    std::unordered_map<int, Kept> m_Kept;  // by id of the picture
    int m_Made = 0;

    static Pixels OneWhite();
};

}  // namespace Ashvane::Engine
