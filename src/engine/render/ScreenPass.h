#pragma once

#include <memory>
#include <string_view>

namespace Ashvane::Engine {

class Material;
struct Figure;

// A full-screen effect of the game: a scan, a moment of rebirth. The shaders know
//     "_Tint"                  laid over the whole picture
//     "_Center", "_Distance"   a ring on the ground, "_Width" wide, of "_EdgeColor"
class ScreenPass {
public:
    virtual ~ScreenPass() = default;
    virtual bool Prepare(Material& fullScreen) = 0;  // reads its own settings record; false: not drawn in this frame
    virtual void Change(Figure&) {}                  // what it makes of each figure then, for this frame
};

// The material gives the values that the pass doesn't set. Passes are drawn in this order.
void AddScreenPass(std::string_view materialAddress, std::unique_ptr<ScreenPass> pass);

}  // namespace Ashvane::Engine
