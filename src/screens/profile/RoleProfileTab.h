/*
 * Reports a tap to a single listener and leaves the look unchanged until the owner calls `Select`
 * or `UnSelect`. The owner can thus ignore a tap on the tab that is already open.
 */
#pragma once

#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "engine/ui/Pointer.h"

namespace Ashvane {

// The tab that opens a page of the profile.
class RoleProfileTab : public Engine::Component, public Engine::PointerClick {
public:
    Engine::Ref<Engine::Image> ImageSign, ImageSelectSign, ImageSelectBg;
    Engine::Ref<Engine::Text> TextName;
    Engine::Listener<RoleProfileTab&> OnTabClick;

    void Select() { Show(true); }
    void UnSelect() { Show(false); }

    void OnPointerClick(Engine::Pointer&) override { OnTabClick(*this); }

private:
    void Show(bool selected);
};

}  // namespace Ashvane
