/*
 * Keeps each of these components in the list of live ones while it is enabled.
 */
#include "engine/render/VolumeSettings.h"

#include "engine/scene/LiveList.h"

namespace Ashvane::Engine {

void VolumeSettings::OnEnable() { LiveList<VolumeSettings>::Enter(*this); }
void VolumeSettings::OnDisable() { LiveList<VolumeSettings>::Leave(*this); }

}  // namespace Ashvane::Engine
