/*
 * Declares one selectable entry of a list: it raises OnClicked with its sibling index and leaves
 * it to the owner to keep track of the choice and to mark or unmark entries.
 */
#pragma once

#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "engine/ui/Pointer.h"

namespace Ashvane {

class ArtemisStyleItemView : public Engine::Component, public Engine::PointerClick {
public:
    Engine::Ref<Engine::Image> ImageSelectTip;
    Engine::Event<int> OnClicked;  // gets the item's index among its siblings

    void OnSelect() { SetSelected(true); }
    void OnDeselect() { SetSelected(false); }

    void OnPointerClick(Engine::Pointer&) override;

private:
    void SetSelected(bool isSelected) const;
};

}  // namespace Ashvane
