#pragma once

#include "data/rows/GodWish.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// The texts that all cards show of a wish, in the colour of its quality.
struct WishTitle {
    Engine::Text &Name, &Type, &Description;
    Engine::Image& Plate;  // below the name and the type

    void Show(const Tables::GodWish& row, int quality) const;
};

}  // namespace Ashvane
