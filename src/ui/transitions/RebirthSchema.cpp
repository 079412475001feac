/*
 * Plays the way from death to rebirth as two routines. Loading fades the room to outlines, scans
 * towards the hero, turns him, shows the rebirth screen and loads the hub behind it. When both the
 * load and the screen are done, the hero is placed, and OnBorn starts Reborn, which runs the
 * effects the other way and ends the transition. The steps share their state through the per-world
 * render data, which RebirthMoment draws. The control lock is held from Start to the end of
 * Reborn.
 */
#include "ui/transitions/RebirthSchema.h"

#include "actors/AnimationDefinition.h"
#include "actors/AnimatorDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "engine/base/PerWorld.h"
#include "engine/loop/Time.h"
#include "engine/render/Renderer.h"
#include "kit/bridge/BISystem.h"
#include "ui/RebirthMonmentRenderData.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

namespace {

RebirthMonmentRenderData& Moment() { return Engine::PerWorld<RebirthMonmentRenderData>(); }
void Tell(GameEventType type) { SystemController::BISystem->SendGameEvent(type); }

}  // namespace

void RebirthSchema::Start(int levelRoomId, SceneLoadSystem::Callback callback) {
    m_Lock.Hold();
    EventDispatcher<GameEvent::LoadingViewFinish>::AddListener(
        Engine::Bind<&RebirthSchema::OnLoadingViewFinish>(*this));
    Task::Create(Loading(levelRoomId, std::move(callback)));
}

Engine::Routine RebirthSchema::Loading(int levelRoomId, SceneLoadSystem::Callback callback) {
    // Replaces the whole record, so renderers and scan values of an earlier death don't carry
    // over.
    Moment() = {.Active = true};
    Tell(GameEventType::FirstDeathLoadingAnimBegin);
    // Each effect is awaited in turn, so the scan starts only when the room is fully dark and the
    // hero turns only after the scan.
    co_yield Engine::Wait::For(TurnWhite());
    co_yield Engine::Wait::For(DeadMoment());
    co_yield Engine::Wait::For(TurnHero());

    SystemController::ViewSystem->Show(ViewFactory::ViewId::RebirthLoading,
                                       Engine::Bind<&RebirthSchema::OnRebirthLoading>(*this));
    Tell(GameEventType::FirstDeathLoadingAnimEnd);
    co_yield Engine::Wait::Frame();
    SceneLoadSystem& scenes = *SystemController::SceneLoadSystem;
    scenes.LoadScene(levelRoomId);
    co_yield Engine::Wait::For(scenes.LoadListen());
    // The hero is hidden until he is placed: at the position of his death he would trigger objects of the new room.
    SystemController::LocalPlayerSystem->SetPlayerRoleActive(false);
    if (scenes.LoadedScene() != nullptr) scenes.AfterNewSceneLoadedEvent.Invoke();
    while (!m_ViewFinished) co_yield Engine::Wait::Frame();

    Tell(GameEventType::FirstDeathLoadingEnd);
    // After a failed load the room isn't set up, but the hero is still placed. Only that call
    // leads to OnBorn, and without it the lock would stay held.
    if (scenes.LoadedScene() != nullptr) scenes.SetUpRoom(levelRoomId, callback);
    scenes.SetLocalPlayerTrans(true, Engine::Bind<&RebirthSchema::OnBorn>(*this));
}

void RebirthSchema::OnBorn() { Task::Create(Reborn()); }

// The second half, started once the hero has been placed. The hero is looked up anew at each use
// and may be none, in which case the effects still run and the transition still ends.
Engine::Routine RebirthSchema::Reborn() {
    ViewSystem& views = *SystemController::ViewSystem;
    views.Show(ViewFactory::ViewId::GameMain);
    views.Hide(ViewFactory::ViewId::GameMain);
    Tell(GameEventType::FirstRebirthAnimBegin);
    // The hero is hidden until his birth animation, which begins with a hero too small to be seen.
    if (Hero() != nullptr) Hero()->DisableRenderer();
    co_yield Engine::Wait::For(RebornMoment());
    co_yield Engine::Wait::For(TurnToColour());
    Tell(GameEventType::FirstRebirthAnimEnd);
    // Reset only when the intensity has come down to 0, where the pass no longer changes outlines
    // or darkness, so switching it off causes no visible jump.
    Moment() = {};
    if (Hero() != nullptr) {
        Hero()->EnableRenderer();
        Hero()->Animator().Play(AnimationDefinition::State::Born);
    }
    views.Show(ViewFactory::ViewId::GameMain);
    SceneLoadSystem& scenes = *SystemController::SceneLoadSystem;
    // Listeners to this event are told only if a new room exists, whereas Finish and the release
    // of the lock happen in either case.
    if (scenes.LoadedScene() != nullptr) scenes.AfterSetPlayerEvent.Invoke();
    scenes.Finish();
    m_Lock.Release();
}

// Raises the intensity from 0 to 1 in about half a second at 2 per second. The loop yields after
// each step, so the final value, which may lie slightly above 1, is also on the screen for a
// frame.
Engine::Routine RebirthSchema::TurnWhite() {
    for (float intensity = 0; intensity < 1; co_yield Engine::Wait::Frame()) {
        intensity += EdgeOnlyIntensitySpeed * Engine::Time::Delta();
        Moment().EdgeOnlyIntensity = intensity;
    }
}

// Records the hero's renderers, by which the pass tells him from other figures, and then shrinks
// the scan from 20 m to his position. At 32 m per second this takes about 0.63 s. Without a hero
// there is no centre, and the step is left out.
Engine::Routine RebirthSchema::DeadMoment() {
    if (Hero() == nullptr) co_return;
    for (Engine::Renderer* renderer : Hero()->Object().Below<Engine::Renderer>(true)) {
        Moment().Renders.push_back(renderer);
    }
    Moment().ScanCenter = Hero()->Position();
    for (float distance = RebirthMomentDistance; distance > 0; co_yield Engine::Wait::Frame()) {
        distance -= RebirthMomentSpeed * Engine::Time::Delta();
        Moment().ScanDistance = distance;
    }
}

// Turns the hero to the fixed direction at an even speed, so the time depends on where he faced:
// 90 degrees take 1.5 s. The target is a pure turn about the vertical axis, so any tilt is removed
// as well.
Engine::Routine RebirthSchema::TurnHero() {
    const Engine::Quaternion target = Engine::AngleAxis(RotationY, {0, 1, 0});
    // The loop ends on equality and relies on RotateTowards stopping exactly at the target. The
    // hero is checked each frame because he may vanish while the routine waits.
    while (Hero() != nullptr && !(Hero()->Rotation() == target)) {
        Hero()->SetRotation(Engine::RotateTowards(Hero()->Rotation(), target, RotationSpeed * Engine::Time::Delta()));
        co_yield Engine::Wait::Frame();
    }
}

// The scan of DeadMoment in reverse, growing from 0 to 20 m. The centre is set again because the
// hero now stands at his place in the hub.
Engine::Routine RebirthSchema::RebornMoment() {
    if (Hero() != nullptr) Moment().ScanCenter = Hero()->Position();
    for (float distance = 0; distance < RebirthMomentDistance; co_yield Engine::Wait::Frame()) {
        distance += RebirthMomentSpeed * Engine::Time::Delta();
        Moment().ScanDistance = distance;
    }
}

// Undoes TurnWhite in the same half second. The last value may be slightly below 0, which the pass
// clamps.
Engine::Routine RebirthSchema::TurnToColour() {
    for (float intensity = 1; intensity > 0; co_yield Engine::Wait::Frame()) {
        intensity -= EdgeOnlyIntensitySpeed * Engine::Time::Delta();
        Moment().EdgeOnlyIntensity = intensity;
    }
}

void RebirthSchema::OnRebirthLoading(ViewBase* view) {
    if (view == nullptr) m_ViewFinished = true;  // without the screen the hub is loaded all the same
}

void RebirthSchema::OnLoadingViewFinish(const GameEvent::LoadingViewFinish&) {
    EventDispatcher<GameEvent::LoadingViewFinish>::RemoveListener(
        Engine::Bind<&RebirthSchema::OnLoadingViewFinish>(*this));
    // Loading checks this flag each frame after the scene has loaded, so the screen may finish
    // before or after the load.
    m_ViewFinished = true;
}

}  // namespace Ashvane
