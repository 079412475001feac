#pragma once

#include <memory>
#include <string_view>

namespace Ashvane::Engine {

class Material;
struct Figure;

// A full-screen effect of the game: a scan, a moment of rebirth. Known values of its material:
//     "_Tint"                  laid over the whole picture
//     "_Center", "_Distance"   a ring on the ground, "_Width" wide, of "_EdgeColor"
class ScreenPass {
public:
    virtual ~ScreenPass() = default;
    // Sets the material's values for this frame; false: the effect isn't drawn.
    virtual bool Prepare(Material& fullScreen) = 0;
    virtual void Change(Figure&) {}  // changes each figure of this frame while the effect is drawn
};

// The material has the values that the pass doesn't set. Passes are drawn in the order they were added.
void AddScreenPass(std::string_view materialAddress, std::unique_ptr<ScreenPass> pass);

}  // namespace Ashvane::Engine
