#include "ui/rebirth/FilixRebirthLoadingViewSchema.h"

#include "core/helpers/AnimatorUtility.h"
#include "core/time/Task.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/loop/Time.h"
#include "ui/rebirth/RebirthLoadingView.h"

namespace Ashvane {

using Engine::Vector2, Engine::Wait;

namespace {

constexpr Vector2 RoleOffsetWithCat{190, -149};
constexpr float PlayToRollTime = 0.3f;  // seconds until the paw hits the ball

// Rolls the ball as far as the cat walks afterwards.
Engine::Routine Roll(Engine::Ref<RebirthLoadingView> view) {
    const float length = AnimatorUtility::ClipLength(*view->Cat, "CatStand");
    view->Player->Play(Engine::NameHash("PlayerRoll"));
    for (float left = length; left > 0; left -= Engine::Time::Delta()) {
        co_yield Wait::Frame();
        if (!view) co_return;
        view->PlayerTrans->AnchoredPosition.x += RebirthLoadingView::EachMoveDistance / length * Engine::Time::Delta();
    }
    view->Player->Play(Engine::NameHash("PlayerRollDefault"));
}

}  // namespace

void FilixRebirthLoadingViewSchema::Begin(RebirthLoadingView& view) {
    constexpr Vector2 fromHero{22, 20};
    view.CatTrans->AnchoredPosition = {-RebirthLoadingView::ScreenHalfWidth() - view.CatTrans->Size.x / 2,
                                       RebirthLoadingView::CatJumpHeight};
    view.Player->Object().SetActive(true);
    view.PlayerTrans->AnchoredPosition = view.HeroPoint() + fromHero;
}

Engine::Routine FilixRebirthLoadingViewSchema::Perform(Engine::Ref<RebirthLoadingView> view) {
    co_yield Wait::Seconds(1);
    co_yield Wait::For(view->PlayerPlay("PlayerChangeToCircle"));
    co_yield Wait::For(view->MoveTo(view->PlayerTrans, RebirthLoadingView::CatStart + RoleOffsetWithCat));
    co_yield Wait::For(view->WaitForCurve());
    co_yield Wait::For(view->CatJump(RebirthLoadingView::CatStart));

    for (int i = 0; i < RebirthLoadingView::MoveLoopCount; i++) {
        view->Cat->Play(Engine::NameHash("CatPlay"), 0, 0);
        co_yield Wait::Seconds(PlayToRollTime);
        Task::Create(Roll(view));
        co_yield Wait::Seconds(AnimatorUtility::ClipLength(*view->Cat, "CatPlay") - PlayToRollTime);
        co_yield Wait::Seconds(AnimatorUtility::ClipLength(*view->Cat, "CatStand"));
        view->CatTrans->AnchoredPosition += RebirthLoadingView::JumpEndToRunStartOffset;
        co_yield Wait::For(view->CatPlay("CatMoveBegin"));
        co_yield Wait::For(view->CatMove());
        co_yield Wait::For(view->CatPlay("CatMoveEnd"));
        view->CatTrans->AnchoredPosition -= RebirthLoadingView::JumpEndToRunStartOffset;
    }
    co_yield Wait::For(view->CatJump(
        {view->CatTrans->Size.x / 2 + RebirthLoadingView::ScreenHalfWidth(), RebirthLoadingView::CatJumpHeight}));
    view->Foots->Play(Engine::NameHash("FootsHide"));
    co_yield Wait::For(view->MoveTo(view->PlayerTrans, view->HeroPoint()));
    co_yield Wait::For(view->PlayerPlay("PlayerChangeCircleToPlayer"));
}

}  // namespace Ashvane
