#pragma once

#include "combat/damage/CheckBoxUtility.h"
#include "engine/base/Ref.h"
#include "engine/ui/Image.h"

namespace Ashvane {

// Draws area hits in red on the ground, for developers. Disabled at first.
class DamageDetectorPreviewer {
public:
    struct Agent {  // the images of one shape
        Engine::Ref<Engine::Image> img1, img2;
        void Release();
    };

    static void ValidateCanvas();  // creates the canvas if there is none; it is hidden at first
    static void Enable(bool enable);
    static bool IsEnabled();

    static Agent Draw(const CheckBoxUtility::Shape& shape);
    static Agent Draw(const CheckBoxUtility::Square& square);
    static Agent Draw(const CheckBoxUtility::Circle& circle);
    static Agent Draw(const CheckBoxUtility::Sector& sector);
};

}  // namespace Ashvane
