/*
 * Fills a list entry from a prop's row and remembers the id for the tap.
 */
#include "screens/PropItem.h"

#include "data/DataTableSystem.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "screens/PropDetailView.h"

DESCRIBE(Ashvane::PropItem, (), TextName, ImageIcon);

namespace Ashvane {

CONTENT_KIND(Engine::Component, PropItem);

void PropItem::SetProp(int propId) {
    m_PropID = propId;
    TextName->Content = Table().PropByID.At(propId).Alias;
    // Entries can be reused, so one that was hidden is shown again.
    Object().SetActive(true);
}

void PropItem::OnPointerClick(Engine::Pointer&) { PropDetailView::Open(m_PropID); }

}  // namespace Ashvane
