#include "ui/rebirth/ArtemisRebirthLoadingViewSchema.h"

#include "core/helpers/AnimatorUtility.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "ui/rebirth/RebirthLoadingView.h"

namespace Ashvane {

using Engine::Vector2, Engine::Wait;

void ArtemisRebirthLoadingViewSchema::Begin(RebirthLoadingView& view) {
    constexpr Vector2 fromHero{-10.21f, 78.83f};
    view.Player->Object().SetActive(false);
    view.Cat->Play(Engine::NameHash("CatDefault"), 0, 0);
    view.CatTrans->AnchoredPosition = view.HeroPoint() + fromHero;
}

Engine::Routine ArtemisRebirthLoadingViewSchema::Perform(Engine::Ref<RebirthLoadingView> view) {
    co_yield Wait::Seconds(1);
    co_yield Wait::For(view->CatPlay("PlayerArtemisChange"));
    view->Cat->Play(Engine::NameHash("CatStand"), 0, 0);
    co_yield Wait::For(view->MoveTo(view->CatTrans, RebirthLoadingView::CatStart));
    co_yield Wait::Seconds(AnimatorUtility::ClipLength(*view->Cat, "CatStand"));

    view->CatTrans->AnchoredPosition += RebirthLoadingView::JumpEndToRunStartOffset;
    for (int i = 0; i < RebirthLoadingView::MoveLoopCount; i++) co_yield Wait::For(view->CatMove());
    view->CatTrans->AnchoredPosition -= RebirthLoadingView::JumpEndToRunStartOffset;
    co_yield Wait::For(view->CatPlay("CatMoveEnd"));

    view->Foots->Play(Engine::NameHash("FootsHide"));
    co_yield Wait::For(view->MoveTo(view->CatTrans, view->HeroPoint()));
    co_yield Wait::For(view->CatPlay("CatChangeCircleToPlayer"));
}

}  // namespace Ashvane
