/*
 * Opens a panel with the details of one prop. The static Open hands the view system a closure that
 * calls SetProp on the view, so callers need no instance of it.
 */
#include "screens/PropDetailView.h"

#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "screens/PropIcon.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

SCREEN(PropDetail, PropDetailView);

PropDetailView::PropDetailView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : ViewBase(viewId, root),
      m_ImagePropIcon(Find<Engine::Image>("Content/Image_PropIcon")),
      m_TextPropName(Find<Engine::Text>("Content/Text_PropName")) {
    Find<Engine::Button>("Content/Btn_Close").Clicked.Add(Engine::Bind<&PropDetailView::Close>(*this));
}

void PropDetailView::Open(int propId) {
    // Captures the id by value, so the closure stays valid after Open has returned.
    const auto fill = [propId](PropDetailView& detail) { detail.SetProp(propId); };
    SystemController::ViewSystem->Open(ViewFactory::ViewId::PropDetail,
                                       Engine::BindClosure(*SystemController::ViewSystem, fill));
}

void PropDetailView::SetProp(int propId) {
    const Tables::Prop* const prop = Table().PropByID.Find(propId);
    // Returns before the name or the icon is touched, so the two can't end up showing different
    // props.
    if (prop == nullptr) return;
    m_TextPropName.Content = prop->Alias;
    ShowPropIcon(m_Icon, m_ImagePropIcon, propId);
}

void PropDetailView::Close() { SystemController::ViewSystem->Hide(*this); }

}  // namespace Ashvane
