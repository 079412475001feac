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

// A little play while the dead hero's hub loads, by each hero's own schema. Its end, or whatever hides it before,
// raises `GameEvent::LoadingViewFinish`. Places are canvas units from the middle of the screen.
class RebirthLoadingView : public ViewBase {
public:
    RebirthLoadingView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    static constexpr Engine::Vector2 CatStart{-600, -43};              // where it begins to walk
    static constexpr Engine::Vector2 JumpEndToRunStartOffset{-35, 0};  // its walk stands that much aside
    static constexpr float CatJumpHeight = 210;                        // at which it comes and goes
    static constexpr float EachMoveDistance = 600;                     // of one walk
    static constexpr int MoveLoopCount = 2;                            // walks

    const Engine::Ref<Engine::Animator> Player, Cat, Foots;
    const Engine::Ref<Engine::RectTransform> PlayerTrans, CatTrans;

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }
    ViewFactory::ViewId WayBack() const override { return ViewFactory::ViewId::GameMain; }

    // What the schemas are made of. Each state is played from its beginning, to the end of its clip.
    Engine::Routine PlayerPlay(std::string state);
    Engine::Routine CatPlay(std::string state);
    Engine::Routine CatMove();  // one walk to the right, which leaves footprints
    Engine::Routine CatJump(Engine::Vector2 target);
    Engine::Routine WaitForCurve();  // the jumps need it
    static Engine::Routine MoveTo(Engine::Ref<Engine::RectTransform> widget, Engine::Vector2 target);

    Engine::Vector2 HeroPoint() const;  // where the hero lies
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
    std::shared_ptr<Task> m_LoadingTask;  // none: the play is over
    Engine::Held<CurveScriptObject> m_Curve;
    bool m_CurveAnswered = false;
};

}  // namespace Ashvane
