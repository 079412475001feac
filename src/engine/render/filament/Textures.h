#pragma once

#include <unordered_map>

#include "engine/base/Ref.h"
#include "engine/render/Pixels.h"
#include "engine/render/filament/Owned.h"

namespace Ashvane::Engine {

// Pictures on the graphics side, kept as long as the picture in memory.
class Textures {
public:
    explicit Textures(filament::Engine& engine) : m_Engine(engine) {}

    struct Kept {
        Ref<const Pixels> Source;
        Owned<filament::Texture> Texture;
        int Number = 0;  // another one when the texture has to be made anew
    };
    const Kept& Of(const Pixels* pixels);  // none: plain white. Takes over what has changed
    void DropUnused();

private:
    void Take(filament::Texture& texture, const Pixels& pixels, Pixels::Rows rows);

    filament::Engine& m_Engine;
    Pixels m_White = OneWhite();
    std::unordered_map<int, Kept> m_Kept;  // by the picture's id
    int m_Made = 0;

    static Pixels OneWhite();
};

}  // namespace Ashvane::Engine
