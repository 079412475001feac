#pragma once

#include <array>

#include "engine/render/Shot.h"
#include "engine/render/filament/Owned.h"

namespace Ashvane::Engine {

// The compiled shaders of shaders/, read when they are first needed.
class Shaders {
public:
    enum class Name { Solid, Fading, Dissolving, Paint, Overlay, Smooth };  // the first three as in Surface::Kind
    static constexpr int Count = 6;

    // Full: for machines with a graphics processor.
    Shaders(filament::Engine& engine, bool full) : m_Engine(engine), m_Full(full) {}

    Owned<filament::MaterialInstance> Make(Name name);
    filament::Engine& Engine() { return m_Engine; }

private:
    filament::Engine& m_Engine;
    bool m_Full;
    std::array<Owned<filament::Material>, Count> m_Read;
};

}  // namespace Ashvane::Engine
