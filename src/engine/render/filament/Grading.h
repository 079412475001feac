#pragma once

#include <optional>

#include "engine/render/PostEffects.h"
#include "engine/render/filament/Owned.h"

namespace Ashvane::Engine {

// Bloom and colour grading, on machines with a graphics processor.
class Grading {
public:
    explicit Grading(filament::Engine& engine) : m_Engine(engine) {}
    // Call for every view; does nothing when nothing has changed.
    void Apply(const PostEffects& effects, filament::View& view);

private:
    Owned<filament::ColorGrading> Make(const PostEffects& effects) const;

    filament::Engine& m_Engine;
    Owned<filament::ColorGrading> m_Colors;
    std::optional<PostEffects> m_Applied;
};

}  // namespace Ashvane::Engine
