/*
 * Scales a velocity into a swing and hands it to the world's stage by value.
 */
#include "engine/cameras/ImpulseSource.h"

#include "engine/base/PerWorld.h"
#include "engine/cameras/CameraStage.h"

namespace Ashvane::Engine {

void ImpulseSource::Fire(Vector3 velocity) {
    PerWorld<CameraStage>().Shake({velocity * Amplitude, Frequency, SustainTime});
}

}  // namespace Ashvane::Engine
