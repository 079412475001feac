#pragma once

#include "engine/base/Event.h"
#include "engine/data/OptionalRef.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Selectable.h"

namespace Ashvane::Engine {

// A value from 0 to 1, which a finger can set along the rectangle.
class Slider : public Selectable {
public:
    Ref<Image> Filling;               // its Fill shows the value
    OptionalRef<RectTransform> Knob;  // placed at the value, relative to a parent as wide as its range of movement

    float Value() const { return m_Value; }
    void SetValue(float value);
    Event<float> Changed;

protected:
    void OnWake() override { Show(); }
    void Act(PointerChange change, Pointer& pointer) override;

private:
    DESCRIBED(Slider);
    void Show();

    float m_Value = 0;
};

}  // namespace Ashvane::Engine
