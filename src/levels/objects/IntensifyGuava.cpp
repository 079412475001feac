/*
 * Puts the guava into the content system and, when the hero uses it, opens its screen through the
 * base class, which locks the controls.
 */
#include "levels/objects/IntensifyGuava.h"

#include "engine/data/Kinds.h"
#include "levels/objects/DescribeInteractiveObject.h"
#include "levels/objects/RewardScreens.h"

DESCRIBE(Ashvane::IntensifyGuava, (Ashvane::InteractiveObject), TargetMeshRenderer);

namespace Ashvane {

CONTENT_KIND(Engine::Component, IntensifyGuava);

void IntensifyGuava::InvokeInteractiveEvent() {
    OpenScreen(ViewFactory::ViewId::AbilityIntensify, &IGuavaScreen::SetGuava);
}

}  // namespace Ashvane
