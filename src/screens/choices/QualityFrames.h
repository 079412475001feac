#pragma once

#include "data/rows/GodWish.h"
#include "engine/base/Ref.h"
#include "engine/render/Fwd.h"

namespace Ashvane {

// Frames in the colours of the wishes' qualities.
struct QualityFrames {
    Engine::Ref<Engine::Sprite> QualityWhite, QualityBlue, QualityPurple, QualityOrange, QualityRed, QualityDouble;

    Engine::Ref<Engine::Sprite> Of(Tables::WishType wishType, int quality) const;
};

}  // namespace Ashvane
