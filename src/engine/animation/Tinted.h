#pragma once

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// Interface of components whose colour tracks can write: images, texts, renderers.
class Tinted {
public:
    virtual ~Tinted() = default;

    // Red, green and blue are the tint's own; alpha is a factor on top of the tint's alpha.
    virtual Color TrackTint() const = 0;
    virtual void SetTrackTint(Color) = 0;
};

}  // namespace Ashvane::Engine
