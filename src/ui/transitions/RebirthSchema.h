#pragma once

#include "battle/ControlLock.h"
#include "engine/loop/Routine.h"
#include "ui/GameEvents.h"
#include "ui/transitions/ILevelLoadSchema.h"

namespace Ashvane {

// The transition back to the hub after a death: the old room fades to outlines around the hero, the rebirth screen
// plays, and the hub's colours return around the hero.
class RebirthSchema : public ILevelLoadSchema {
public:
    static constexpr float RotationY = -35.1f;  // direction of the dead hero in degrees

    void Start(int levelRoomId, SceneLoadSystem::Callback callback) override;

private:
    static constexpr float RotationSpeed = 60;          // degrees per second
    static constexpr float EdgeOnlyIntensitySpeed = 2;  // per second
    static constexpr float RebirthMomentSpeed = 32;     // metres per second
    static constexpr float RebirthMomentDistance = 20;  // metres

    Engine::Routine Loading(int levelRoomId, SceneLoadSystem::Callback callback);
    Engine::Routine Reborn();
    static Engine::Routine TurnWhite();
    static Engine::Routine DeadMoment();
    static Engine::Routine TurnHero();
    static Engine::Routine RebornMoment();
    static Engine::Routine TurnToColour();
    void OnBorn();
    void OnRebirthLoading(ViewBase* view);
    void OnLoadingViewFinish(const GameEvent::LoadingViewFinish&);

    ControlLock m_Lock{InputSystem::ControlType::ReBorn};
    bool m_ViewFinished = false;
};

}  // namespace Ashvane
