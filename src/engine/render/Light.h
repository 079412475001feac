#pragma once

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// A lamp, or without a range a sun that shines everywhere along its object's +z.
class Light : public Component {
public:
    Color Tint;
    float Intensity = 1;
    float Range = 0;  // world units

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace Ashvane::Engine
