/*
 * Shows a given sprite as the portrait and passes taps on to the listener set by the owner.
 */
#include "screens/HeadPortraitView.h"

#include "engine/data/Describe.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"

DESCRIBE(Ashvane::HeadPortraitView, (), ImageBorder, ImageContent, IsClickable);

namespace Ashvane {

CONTENT_KIND(Engine::Component, HeadPortraitView);

void HeadPortraitView::SetHeadPortrait(Engine::Sprite* sprite) {
    if (ImageContent) ImageContent->Picture = sprite;
}

void HeadPortraitView::OnPointerClick(Engine::Pointer&) {
    // Portraits that only display something turn IsClickable off.
    if (IsClickable) OnClicked();
}

}  // namespace Ashvane
