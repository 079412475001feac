#pragma once

#include "engine/base/Ref.h"
#include "engine/data/OptionalRef.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Graphic.h"

namespace Ashvane::Engine {

enum class FillMode { Horizontal, Vertical, Round };  // fills from the left, from below, or clockwise from the top

// A picture stretched over its rectangle; the borders of the sprite keep their size. Without a sprite it is a plain
// area of its tint.
class Image : public Graphic {
public:
    OptionalRef<Sprite> Picture;
    OptionalRef<Sprite> Override;  // replaces the picture while it is set
    float Fill = 1;                // the part that is drawn, from 0 to 1; values outside are kept, but drawn as 0 or 1
    FillMode Mode = FillMode::Horizontal;

    void SetNativeSize();  // makes the rectangle as large as the picture, one canvas unit for each texel
    void Draw(Brush& brush) override;

private:
    void DrawGrid(Brush& brush, const Sprite* shown, float fill) const;
    void DrawRound(Brush& brush, float fill) const;
};

}  // namespace Ashvane::Engine
