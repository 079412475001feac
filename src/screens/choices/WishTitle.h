#pragma once

#include "data/rows/GodWish.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// The words with which every card introduces a wish, in the colour of its quality.
struct WishTitle {
    Engine::Text &Name, &Type, &Description;

    void Show(const Tables::GodWish& row, int quality) const;
};

}  // namespace Ashvane
