#pragma once

#include "engine/base/Ref.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Graphic.h"

namespace Ashvane::Engine {

enum class FillMode { Horizontal, Vertical, Round };  // from the left, from below, clockwise from the top

// A picture stretched over its rectangle, its borders kept in size. Without one it is a plain surface of its tint.
class Image : public Graphic {
public:
    Ref<Sprite> Picture;
    Ref<Sprite> Override;  // shown instead while it is set
    float Fill = 1;        // how much of it is drawn; below 0 and above 1 are kept, and drawn as 0 and 1
    FillMode Mode = FillMode::Horizontal;

    void SetNativeSize();  // a texel becomes a canvas unit
    void Draw(Brush& brush) override;

private:
    void DrawGrid(Brush& brush, const Sprite* shown, float fill) const;
    void DrawRound(Brush& brush, float fill) const;
};

}  // namespace Ashvane::Engine
