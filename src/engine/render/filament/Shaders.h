#pragma once

#include <array>

#include "engine/render/FrameData.h"
#include "engine/render/filament/Owned.h"

namespace Ashvane::Engine {

// The compiled shaders of shaders/, loaded at their first use.
class Shaders {
public:
    enum class Name { Solid, Fading, Dissolving, Floor, Outline, Paint, Overlay, Smooth };
    static constexpr int Count = 8;

    // `full`: the quality for graphics processors.
    Shaders(filament::Engine& engine, bool full) : m_Engine(engine), m_Full(full) {}

    Owned<filament::MaterialInstance> Make(Name name);
    // The ground shadow map, which floors read; call it before the first floor material is made.
    void SetGround(filament::Texture& picture) { m_Ground = &picture; }
    filament::Engine& Engine() { return m_Engine; }
    bool Full() const { return m_Full; }

private:
    filament::Engine& m_Engine;
    bool m_Full;
    filament::Texture* m_Ground = nullptr;
    std::array<Owned<filament::Material>, Count> m_Read;
};

}  // namespace Ashvane::Engine
