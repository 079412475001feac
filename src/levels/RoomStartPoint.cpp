#include "levels/RoomStartPoint.h"

#include "actors/PlayerActor.h"
#include "battle/ControlLock.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "data/rows/DescribeEnumerations.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "engine/scene/References.h"
#include "sounds/AudioSystem.h"
#include "ui/ViewSystem.h"

DESCRIBE(Ashvane::RoomStartPoint, (), BornPoint, DoorAnimator, direction);

namespace Ashvane {

CONTENT_KIND(Engine::Component, RoomStartPoint);

Engine::Vector3 RoomStartPoint::BornPosition() const {
    return BornPoint ? BornPoint->Position() : GetTransform().Position();
}

void RoomStartPoint::OnPlayerGetIn() {
    if (BornPoint) Task::Create(MoveToTargetPoint(this));
}

Engine::Routine RoomStartPoint::MoveToTargetPoint(Engine::Ref<RoomStartPoint> start) {
    const Engine::Ref<PlayerActor> hero = SystemController::LocalPlayerSystem->GetPlayerRole();
    ControlLock lock(InputSystem::ControlType::PlayerPerformance);
    lock.Hold();
    if (start && start->DoorAnimator) {
        start->DoorAnimator->Play(Engine::NameHash("Close"));
        SystemController::AudioSystem->Play2DSound("AU_LevelExit_Close");
    }
    const auto way = [&] {
        return Engine::ProjectOnPlane(start->GetTransform().Position() - hero->Position(), {0, 1, 0});
    };
    while (start && hero && Length(way()) > 0.5f) {
        const LocomotionProperty& locomotion = hero->Locomotion();
        const Engine::Vector3 step = Normalize(way()) * (locomotion.MovementSpeed() * Engine::Time::Delta());
        hero->Move(step, locomotion.MovementSpeed() / locomotion.BasicMovementSpeed());
        co_yield Engine::Wait::Frame();
    }
    if (hero) hero->StopMove();
    lock.Release();
    SystemController::ViewSystem->Show(ViewFactory::ViewId::GameMain);
}

}  // namespace Ashvane
