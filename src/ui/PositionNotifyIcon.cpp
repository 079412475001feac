#include "ui/PositionNotifyIcon.h"

#include <algorithm>

#include "engine/data/Describe.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"

DESCRIBE(Ashvane::PositionNotifyIcon, (), Rect, RotateTarget, ImageIcon, ImageArrow);

namespace Ashvane {

CONTENT_KIND(Engine::Component, PositionNotifyIcon);

void PositionNotifyIcon::SetIcon(Engine::Sprite* sprite) {
    ImageIcon->Picture = sprite;
    ImageIcon->SetNativeSize();
    const Engine::Rect picture = ImageIcon->Area();
    const float side = std::max(picture.Width, picture.Height);
    Rect->Size = {side, side};
}

void PositionNotifyIcon::SetAngle(float angle) { RotateTarget->SetLocalRotation(Engine::AngleAxis(angle, {0, 0, 1})); }

}  // namespace Ashvane
