/*
 * Lists lights while they are enabled and splits animated colours into tint and intensity, keeping
 * the tint's own alpha.
 */
#include "engine/render/Light.h"

#include "engine/scene/LiveList.h"

namespace Ashvane::Engine {

void Light::SetTrackTint(Color tint) {
    Tint = {tint.r, tint.g, tint.b, Tint.a};
    Intensity = tint.a;
}

void Light::OnEnable() { LiveList<Light>::Enter(*this); }
void Light::OnDisable() { LiveList<Light>::Leave(*this); }

}  // namespace Ashvane::Engine
