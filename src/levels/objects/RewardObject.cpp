/*
 * Takes a reward out of the room once it is settled. `GiveUp` returns the controls, ends the
 * interaction and starts the fade, while a timer of the same length calls `Leave` to release the
 * object. The room is told at once, without waiting for the fade.
 */
#include "levels/objects/RewardObject.h"

#include "core/assets/AddressableUtility.h"
#include "core/time/Task.h"
#include "core/time/Timer.h"
#include "data/DataTableSystem.h"
#include "effects/ShaderDefine.h"
#include "engine/loop/Time.h"
#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/InteractiveObjectSystem.h"
#include "ui/PositionNotifier.h"

namespace Ashvane {

namespace {

Engine::Routine Fade(std::vector<Engine::Ref<Engine::Renderer>> renderers, float duration) {
    const float begin = Engine::Time::Now();
    // The test uses the time of the previous pass, so the pass that oversteps the end still runs
    // and sets the full value: 0.52 of 0.5 seconds is clamped to 1.
    for (float passed = 0; passed <= duration; co_yield Engine::Wait::Frame()) {
        passed = Engine::Time::Now() - begin;
        const float progress = duration > 0 ? Engine::Clamp01(passed / duration) : 1;
        for (const Engine::Ref<Engine::Renderer>& renderer : renderers) {
            if (!renderer) continue;
            for (const Engine::Ref<Engine::Material>& material : renderer->Materials()) {
                material->Set(ShaderDefine::DissolveProgress, progress);
            }
        }
    }
}

float DissolveTime() { return Table().GetKeyValue_Global().AbilityAcquireVFXDelay; }

}  // namespace

void RewardObject::OnStart() { Object().Add<PositionNotifier>().SetData(NotifyObjectType::Flagstone, GetTransform()); }

void RewardObject::GiveUp() {
    ReleaseControl();
    SystemController::InteractiveObjectSystem->OnObjectTriggerExit(*this);
    OnInteractiveEnd();
    // Keeps the hero from touching the object again while it fades.
    if (Collider() != nullptr) Collider()->SetEnabled(false);
    Dissolve();
    Timer::DelayAction(DissolveTime(), Engine::Bind<&RewardObject::Leave>(*this));
    if (GameLevelRoom* const room = CurrentRoom()) room->OnRoomRewardAcquired();
}

void RewardObject::Dissolve() { Task::Create(Fade(DissolvedRenderers(), DissolveTime())); }

void RewardObject::Leave() { AddressableUtility::Release(&Object()); }

}  // namespace Ashvane
