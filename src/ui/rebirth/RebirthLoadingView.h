#pragma once

#include <memory>
#include <string>

#include "battle/ControlLock.h"
#include "core/Fwd.h"
#include "core/assets/CurveScriptObject.h"
#include "engine/animation/Fwd.h"
#include "engine/assets/Held.h"
#include "engine/loop/Routine.h"
#include "engine/ui/RectTransform.h"
#include "ui/ViewBase.h"
#include "ui/rebirth/IRebirthLoadingViewSchema.h"

namespace Ashvane {

// The screen that covers the loading of the hub after a death. Each hero has a schema with its own animation.
// `GameEvent::LoadingViewFinish` is raised when the animation ends or the screen is hidden before. Positions are canvas
// units from the middle of the screen.
class RebirthLoadingView : public ViewBase {
public:
    RebirthLoadingView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    static constexpr Engine::Vector2 CatStart{-600, -43};  // start of the cat's walk
    // The walk animation is drawn that far from the jump's end.
    static constexpr Engine::Vector2 JumpEndToRunStartOffset{-35, 0};
    static constexpr float CatJumpHeight = 210;     // height at which the cat jumps in and out
    static constexpr float EachMoveDistance = 600;  // length of one walk
    static constexpr int MoveLoopCount = 2;         // number of walks

    const Engine::Ref<Engine::Animator> Player, Cat, Foots;
    const Engine::Ref<Engine::RectTransform> PlayerTrans, CatTrans;

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }
    ViewFactory::ViewId WayBack() const override { return ViewFactory::ViewId::GameMain; }

    // Steps for the schemas. Each animation state is played once from its beginning.
    Engine::Routine PlayerPlay(std::string state);
    Engine::Routine CatPlay(std::string state);
    Engine::Routine CatMove();  // one walk to the right, leaving footprints
    Engine::Routine CatJump(Engine::Vector2 target);
    Engine::Routine WaitForCurve();  // waits until the curve for the cat's jumps has been loaded
    static Engine::Routine MoveTo(Engine::Ref<Engine::RectTransform> widget, Engine::Vector2 target);

    Engine::Vector2 HeroPoint() const;  // the dead hero's position on the screen
    static float ScreenHalfWidth() { return Engine::CanvasSize().x / 2; }

protected:
    void OnShow() override;
    void OnHide() override;

private:
    Engine::Routine Perform();
    void End();
    void OnCurveLoaded(CurveScriptObject* curve);
    void LeaveFootprint(Engine::Vector2 place) const;

    ControlLock m_Lock{InputSystem::ControlType::SceneLoad};
    std::unique_ptr<IRebirthLoadingViewSchema> m_Schema;
    std::shared_ptr<Task> m_LoadingTask;  // none once the animation has ended
    Engine::Held<CurveScriptObject> m_Curve;
    bool m_CurveAnswered = false;
};

}  // namespace Ashvane
