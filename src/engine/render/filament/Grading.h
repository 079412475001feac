#pragma once

#include <optional>

#include "engine/render/PostEffects.h"
#include "engine/render/filament/Owned.h"

namespace Ashvane::Engine {

// Bloom and colours of the finished picture, on machines that can afford it.
class Grading {
public:
    explicit Grading(filament::Engine& engine) : m_Engine(engine) {}
    void Apply(const PostEffects& effects, filament::View& view);  // to every view; costs only when something changed

private:
    Owned<filament::ColorGrading> Make(const PostEffects& effects) const;

    filament::Engine& m_Engine;
    Owned<filament::ColorGrading> m_Colors;
    std::optional<PostEffects> m_Applied;
};

}  // namespace Ashvane::Engine
