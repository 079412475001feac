#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane::Engine {

// Shows a part of content that is higher than itself. A finger can drag it, which cancels the press of anything in it.
class ScrollView : public Component, public PointerDown, public PointerEnter {
public:
    Ref<RectTransform> Content;
    float Vertical = 1;  // scroll position: 1 is the top, 0 the bottom

    Rect Area() const;
    void Arrange();  // the frame's layout step

    void OnPointerDown(Pointer& pointer) override { OnPointerEnter(pointer); }
    void OnPointerEnter(Pointer& pointer) override;

protected:
    void OnEnable() final;
    void OnDisable() final;

private:
    float Hidden() const;  // how much higher the content is than the view, in canvas units
    void Drag(float hidden);

    Ref<Pointer> m_Finger;
    bool m_Drags = false;
    float m_From = 0, m_Grip = 0;  // Vertical, and the height of the finger, when the drag began
};

}  // namespace Ashvane::Engine
