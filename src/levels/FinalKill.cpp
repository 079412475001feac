#include "levels/FinalKill.h"

#include <algorithm>

#include "actors/PlayerActor.h"
#include "battle/ControlLock.h"
#include "battle/LocalPlayerSystem.h"
#include "cameras/CameraSystem.h"
#include "core/systems/SystemController.h"
#include "core/time/TimeScaleSystem.h"
#include "engine/loop/Time.h"
#include "engine/render/VolumeSettings.h"

namespace Ashvane {

namespace {

Engine::Bloom* CurrentBloom() {
    const Engine::VolumeSettings* const volume = SystemController::CameraSystem->VolumeSettings();
    return volume != nullptr && volume->Profile ? volume->Profile->TryGet<Engine::Bloom>() : nullptr;
}

// Outside the curve's time range the value is `usual`.
float ValueAt(const Engine::Curve& curve, float time, float usual) {
    return time >= curve.FirstTime() && time <= curve.LastTime() ? curve(time) : usual;
}

}  // namespace

Engine::Routine FinalKill(Engine::Held<CurveScriptObject> curves) {
    // In this order: bloom threshold, bloom intensity, time scale.
    const std::vector<Engine::Curve> curve = curves->Curve;
    if (curve.size() < 3 || CurrentBloom() == nullptr) co_return;
    ControlLock lock(InputSystem::ControlType::Scan);
    lock.Hold();
    if (PlayerActor* const hero = Hero()) hero->StopMove();
    const Engine::Bloom usual = *CurrentBloom();
    const float total = std::ranges::max(curve, {}, &Engine::Curve::LastTime).LastTime();
    for (float time = 0; time < total; co_yield Engine::Wait::Frame()) {
        time += Engine::Time::UnscaledDelta();
        if (Engine::Bloom* const bloom = CurrentBloom()) {
            bloom->Threshold = ValueAt(curve[0], time, usual.Threshold);
            bloom->Intensity = ValueAt(curve[1], time, usual.Intensity);
        }
        TimeScaleSystem::Apply(ValueAt(curve[2], time, 1));
    }
    if (Engine::Bloom* const bloom = CurrentBloom()) *bloom = usual;
    TimeScaleSystem::Apply(1);
    lock.Release();
}

}  // namespace Ashvane
