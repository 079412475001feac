/*
 * Puts the hammer into the content system and, when the hero uses it, opens its screen through the
 * base class, which locks the controls.
 */
#include "levels/objects/RemouldHammer.h"

#include "engine/data/Kinds.h"
#include "levels/objects/DescribeInteractiveObject.h"
#include "levels/objects/RewardScreens.h"

DESCRIBE(Ashvane::RemouldHammer, (Ashvane::InteractiveObject), TargetMeshRenderer);

namespace Ashvane {

CONTENT_KIND(Engine::Component, RemouldHammer);

void RemouldHammer::InvokeInteractiveEvent() {
    OpenScreen(ViewFactory::ViewId::HammerAbilityChoose, &IHammerScreen::SetHammer);
}

}  // namespace Ashvane
