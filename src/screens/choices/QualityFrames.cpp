/*
 * Picks a frame by type first and quality second: a Legend wish of quality 2 gets red, not blue.
 * Qualities other than 2, 3 and 4 get white.
 */
#include "screens/choices/QualityFrames.h"

#include "engine/render/Sprite.h"

namespace Ashvane {

Engine::Ref<Engine::Sprite> QualityFrames::Of(Tables::WishType wishType, int quality) const {
    if (wishType == Tables::WishType::Legend) return QualityRed;
    if (quality == 2) return QualityBlue;
    if (quality == 3) return QualityPurple;
    if (quality == 4) return QualityOrange;
    return QualityWhite;
}

}  // namespace Ashvane
