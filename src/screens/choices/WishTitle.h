#pragma once

#include "data/rows/GodWish.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// The texts that all cards show of a wish, in the colour of its quality.
struct WishTitle {
    Engine::Text &Name, &Type, &Description;

    void Show(const Tables::GodWish& row, int quality) const;

    static void SetColour(Engine::Text& text, const Tables::GodWish& row, int quality);
};

}  // namespace Ashvane
