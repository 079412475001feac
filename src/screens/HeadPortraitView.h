#pragma once

#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "engine/data/OptionalRef.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "engine/ui/Pointer.h"

namespace Ashvane {

// The hero's portrait, which can be tapped.
class HeadPortraitView : public Engine::Component, public Engine::PointerClick {
public:
    Engine::OptionalRef<Engine::Image> ImageBorder;
    Engine::Ref<Engine::Image> ImageContent;
    bool IsClickable = true;
    Engine::Listener<> OnClicked;  // set by the screen

    void SetHeadPortrait(Engine::Sprite* sprite);

    void OnPointerClick(Engine::Pointer&) override;
};

}  // namespace Ashvane
