#include "engine/ui/Button.h"

#include "engine/scene/LiveList.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"

namespace Ashvane::Engine {

void Button::OnEnable() { LiveList<Button>::Enter(*this); }
void Button::OnDisable() { LiveList<Button>::Leave(*this); }

void Button::Act(PointerChange change, Pointer&) {
    if (change == PointerChange::Click) Clicked.Raise();
}

void Button::ShowState() {
    const Ref<Sprite> wanted = !Interactable || !IsReady ? Disabled : IsPressed() ? Pressed : nullptr;
    if (wanted == m_Shown) return;
    m_Shown = wanted;
    if (Image* const image = Object().Get<Image>()) image->Override = wanted;
}

}  // namespace Ashvane::Engine
