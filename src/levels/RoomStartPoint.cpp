/*
 * Brings the hero into a room and ends the passage from the last one. The camera jumps to the hero
 * first. With a BornPoint, a routine then takes the controls, waits for the birth animation,
 * closes the door and walks the hero to this point; without one the hero is already in place. Both
 * ways check for a boss's drama.
 */
#include "levels/RoomStartPoint.h"

#include <limits>

#include "actors/PlayerActor.h"
#include "battle/ControlLock.h"
#include "battle/LocalPlayerSystem.h"
#include "cameras/CameraSystem.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "data/rows/DescribeEnumerations.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "engine/scene/References.h"
#include "levels/GameLevelSystem.h"
#include "levels/ScriptedWalk.h"
#include "sounds/AudioSystem.h"
#include "ui/MeetBossDirector.h"
#include "ui/ViewSystem.h"

DESCRIBE(Ashvane::RoomStartPoint, (), BornPoint, DoorAnimator, direction);

namespace Ashvane {

CONTENT_KIND(Engine::Component, RoomStartPoint);

int RoomStartPoint::CompareTo(const RoomStartPoint& other) const {
    const LocalPlayerSystem& player = *SystemController::LocalPlayerSystem;
    return player.CompareByDistance(GetTransform().Position(), other.GetTransform().Position());
}

Engine::Vector3 RoomStartPoint::BornPosition() const {
    return BornPoint ? BornPoint->Position() : GetTransform().Position();
}

void RoomStartPoint::OnPlayerGetIn() {
    // Moves the camera to the hero at once, without a glide from the last room.
    if (Engine::VirtualCamera* const camera = SystemController::CameraSystem->GetPlayerVirtualCamera()) {
        camera->Move(std::numeric_limits<float>::infinity());
    }
    if (BornPoint) {
        Task::Create(MoveToTargetPoint(this));
    } else {
        // No walk follows, so the passage ends here; otherwise the hero would stay unhurtable.
        SystemController::GameLevelSystem->EndPassage();
        MeetBossDirector::CheckBossDrama();
    }
}

Engine::Routine RoomStartPoint::MoveToTargetPoint(Engine::Ref<RoomStartPoint> start) {
    const Engine::Ref<PlayerActor> hero = Hero();
    ControlLock lock(InputSystem::ControlType::PlayerPerformance);
    lock.Hold();
    // The answer is kept for the end of the walk: when a boss is met, this routine doesn't show
    // the main screen.
    const bool meetsBoss = MeetBossDirector::CheckBossDrama();
    // Waits two seconds at most, so a Birth tag that stays can't hold up the entry.
    const float patience = Engine::Time::Now() + 2;
    while (start && hero && hero->HasAllTag(ActorTag::Birth) && Engine::Time::Now() < patience) {
        co_yield Engine::Wait::Frame();  // the hero's birth animation ends first
    }
    if (start && start->DoorAnimator) {
        start->DoorAnimator->Play(Engine::NameHash("Close"));
        SystemController::AudioSystem->Play2DSound("AU_LevelExit_Close");
    }
    // The target is read once; the condition ends the walk if the point disappears on the way.
    if (start)
        co_yield Engine::Wait::For(
            ScriptedWalk(hero, start->GetTransform().Position(), [start] { return bool(start); }));
    // Reached even when the hero or the point is gone, so that neither the locked controls nor the
    // passage outlasts the walk.
    lock.Release();
    SystemController::GameLevelSystem->EndPassage();
    if (!meetsBoss) SystemController::ViewSystem->Show(ViewFactory::ViewId::GameMain);
}

}  // namespace Ashvane
