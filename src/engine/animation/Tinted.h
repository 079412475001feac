#pragma once

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// A component whose colour tracks may write: pictures, texts, renderers.
class Tinted {
public:
    virtual ~Tinted() = default;

    // r, g and b of its tint; a is the factor on top of the tint's own alpha.
    virtual Color TrackTint() const = 0;
    virtual void SetTrackTint(Color) = 0;
};

}  // namespace Ashvane::Engine
