/*
 * Composes the view once per frame: ages the impulses and sums their offsets, moves the virtual
 * cameras, then poses the brains. Components enter the stage when they are enabled and are never
 * removed on disabling; Step skips the inactive ones, and dead references are dropped at the next
 * entry.
 */
#include "engine/cameras/CameraStage.h"

#include <cmath>
#include <utility>

#include "engine/base/PerWorld.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/Cameras.h"
#include "engine/cameras/DescribeCameras.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "engine/scene/Transform.h"

namespace Ashvane::Engine {

namespace {

constexpr float ImpulseFade = 0.25f;  // seconds
constexpr float SwingsPerSecond = 10;

// Removes an earlier entry of the same object, so a camera that is enabled again moves to the end
// and takes precedence in Step.
template <class T> void PutLast(std::vector<Ref<T>>& list, T& entering) {
    std::erase_if(list, [&](const Ref<T>& one) { return !one || one == &entering; });
    list.push_back(&entering);
}

}  // namespace

bool Impulse::Over() const { return Passed >= Sustain + ImpulseFade; }

Vector3 Impulse::Offset() const {
    // With Sustain 0.2 the strength is 1 until 0.2 s, 0.5 at 0.325 s and 0 from 0.45 s on, when
    // Over becomes true.
    const float strength = Clamp01((Sustain + ImpulseFade - Passed) / ImpulseFade);
    return Swing * (strength * std::sin(2 * Pi * SwingsPerSecond * Frequency * Passed));
}

void CameraStage::Enter(VirtualCamera& camera) { PutLast(m_Cameras, camera); }
void CameraStage::Enter(CameraBrain& brain) { PutLast(m_Brains, brain); }
void CameraBrain::OnEnable() { PerWorld<CameraStage>().Enter(*this); }

void CameraStage::Step(float seconds) {
    Vector3 shake;
    for (Impulse& impulse : m_Impulses) {
        impulse.Passed += seconds;
        shake += impulse.Offset();
    }
    std::erase_if(m_Impulses, [](const Impulse& impulse) { return impulse.Over(); });

    const VirtualCamera* live = nullptr;
    // All active cameras move, not just the live one, so a camera that takes over later is already
    // in place. The last active one wins.
    for (const Ref<VirtualCamera>& camera : m_Cameras) {
        if (!camera || !camera->ActiveAndEnabled()) continue;
        camera->Move(seconds);
        live = camera.Get();
    }
    for (const Ref<CameraBrain>& brain : m_Brains) {
        if (!brain || !brain->ActiveAndEnabled()) continue;
        // Taking the lead out makes it last for one step; the shake is added to it as well.
        if (const auto led = std::exchange(brain->m_Led, {})) {
            brain->GetTransform().SetPose(led->Position + shake, led->Rotation);
        } else if (live != nullptr) {
            brain->GetTransform().SetPose(live->ShownPosition() + shake, live->GetTransform().Rotation());
        }
    }
}

void Cameras::Step() { PerWorld<CameraStage>().Step(Time::Delta()); }

void AddCameraKinds() {
    Kinds<Component>::Add<CameraBrain>("CameraBrain");
    Kinds<Component>::Add<CameraConfiner>("CameraConfiner");
    Kinds<Component>::Add<CameraOffset>("CameraOffset");
    Kinds<Component>::Add<ImpulseSource>("ImpulseSource");
    Kinds<Component>::Add<VirtualCamera>("VirtualCamera");
}

}  // namespace Ashvane::Engine
