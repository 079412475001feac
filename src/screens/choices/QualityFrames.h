#pragma once

#include "data/rows/GodWish.h"
#include "engine/base/Ref.h"
#include "engine/render/Fwd.h"

namespace Ashvane {

// Frames whose colour says how good a wish is.
struct QualityFrames {
    Engine::Ref<Engine::Sprite> QualityWhite, QualityBlue, QualityPurple, QualityOrange, QualityRed, QualityDouble;

    Engine::Ref<Engine::Sprite> Of(Tables::WishType wishType, int quality) const;
};

}  // namespace Ashvane
