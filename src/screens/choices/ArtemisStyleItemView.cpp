/*
 * Reports a tap as the item's place among its siblings and switches its selection mark. A tap
 * doesn't mark the item by itself; the listener decides that through OnSelect and OnDeselect.
 */
#include "screens/choices/ArtemisStyleItemView.h"

#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Image.h"

DESCRIBE(Ashvane::ArtemisStyleItemView, (), ImageSelectTip);

namespace Ashvane {

CONTENT_KIND(Engine::Component, ArtemisStyleItemView);

void ArtemisStyleItemView::OnPointerClick(Engine::Pointer&) { OnClicked.Raise(GetTransform().SiblingIndex()); }

void ArtemisStyleItemView::SetSelected(bool isSelected) const {
    // An item without a mark can still be chosen.
    if (ImageSelectTip) ImageSelectTip->Object().SetActive(isSelected);
}

}  // namespace Ashvane
