#include "levels/objects/RemouldHammer.h"

#include "engine/data/Kinds.h"
#include "levels/objects/DescribeInteractiveObject.h"
#include "screens/choices/RemouldAbilityChooseView.h"

DESCRIBE(Ashvane::RemouldHammer, (Ashvane::InteractiveObject), TargetMeshRenderer);

namespace Ashvane {

CONTENT_KIND(Engine::Component, RemouldHammer);

void RemouldHammer::InvokeInteractiveEvent() {
    OpenScreen(ViewFactory::ViewId::HammerAbilityChoose, &RemouldAbilityChooseView::SetHammer);
}

}  // namespace Ashvane
