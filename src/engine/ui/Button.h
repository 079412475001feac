#pragma once

#include "engine/base/Event.h"
#include "engine/data/OptionalRef.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Selectable.h"

namespace Ashvane::Engine {

class Button : public Selectable {
public:
    OptionalRef<Sprite> Pressed, Disabled;  // pictures of its image in these states; empty: the normal one

    bool IsReady = true;  // false: it looks disabled, but can be clicked, and may then say what is missing

    Event<> Clicked;

    void ShowState();  // the frame's layout step

protected:
    void OnEnable() final;
    void OnDisable() final;
    void Act(PointerChange change, Pointer& pointer) override;

private:
    Ref<Sprite> m_Shown;  // the picture that ShowState set last
};

}  // namespace Ashvane::Engine
