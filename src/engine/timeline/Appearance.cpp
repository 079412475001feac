/*
 * Switches the object of the track's target on and off with the clip; without a target nothing
 * happens.
 */
#include "engine/timeline/Appearance.h"

#include "engine/scene/SceneObject.h"
#include "engine/timeline/TimelinePlayer.h"

namespace Ashvane::Engine {

void Appearance::Show(TimelinePlayer& player, bool shown) const {
    if (const Ref<Component>& target = player.OutputOf(*this).Target) target->Object().SetActive(shown);
}

}  // namespace Ashvane::Engine
