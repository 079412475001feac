#pragma once

#include "combat/damage/CheckBoxUtility.h"
#include "engine/base/Ref.h"
#include "engine/ui/Image.h"

namespace Ashvane {

// Shows area hits to whoever works on them, red and flat on the ground, once it is enabled.
class DamageDetectorPreviewer {
public:
    struct Agent {  // what was drawn for one shape
        Engine::Ref<Engine::Image> img1, img2;
        void Release();
    };

    static void ValidateCanvas();  // makes what is missing; at first it is hidden
    static void Enable(bool enable);
    static bool IsEnabled();

    static Agent Draw(const CheckBoxUtility::Shape& shape);
    static Agent Draw(const CheckBoxUtility::Square& square);
    static Agent Draw(const CheckBoxUtility::Circle& circle);
    static Agent Draw(const CheckBoxUtility::Sector& sector);
};

}  // namespace Ashvane
