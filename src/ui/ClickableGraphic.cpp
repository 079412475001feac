/*
 * Resolves the image behind a click target on first use, so content may leave the reference unset.
 */
#include "ui/ClickableGraphic.h"

#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"

DESCRIBE(Ashvane::ClickableGraphic, (), m_TargetGraphic);

namespace Ashvane {

CONTENT_KIND(Engine::Component, ClickableGraphic);

Engine::Image* ClickableGraphic::TargetGraphic() {
    if (!m_TargetGraphic) m_TargetGraphic = Object().Get<Engine::Image>();
    return m_TargetGraphic.Get();
}

}  // namespace Ashvane
