#include "ui/rebirth/RebirthLoadingView.h"

#include <algorithm>
#include <array>
#include <utility>

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "cameras/CameraSystem.h"
#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableUtility.h"
#include "core/helpers/AnimatorUtility.h"
#include "core/helpers/GlobalDefine.h"
#include "core/helpers/Utility.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/loop/Time.h"
#include "engine/scene/Objects.h"
#include "ui/GameEvents.h"
#include "ui/rebirth/ArtemisRebirthLoadingViewSchema.h"
#include "ui/rebirth/FilixRebirthLoadingViewSchema.h"

namespace Ashvane {

SCREEN(RebirthLoading, RebirthLoadingView);

using Engine::Vector2, Engine::Wait;

namespace {

constexpr float RoleMoveSpeed = 800;  // canvas units per second

struct Footprint {
    float Time;  // seconds since the walk began
    Vector2 Offset;
};
constexpr std::array Footprints{Footprint{0.067f, {171.6f, -173.6f}}, Footprint{0.117f, {175.6f, -173.9f}},
                                Footprint{0.25f, {89.9f, -175.0f}}, Footprint{0.333f, {78.8f, -177.1f}}};

void Restart(Engine::Animator& animator, const std::string& state) { animator.Play(Engine::NameHash(state), 0, 0); }

}  // namespace

RebirthLoadingView::RebirthLoadingView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : ViewBase(viewId, root),
      Player(&Find<Engine::Animator>("Player")),
      Cat(&Find<Engine::Animator>("Cat")),
      Foots(&Find<Engine::Animator>("Foots")),
      PlayerTrans(Engine::RectTransform::Of(&Player->GetTransform())),
      CatTrans(Engine::RectTransform::Of(&Cat->GetTransform())) {}

void RebirthLoadingView::OnShow() {
    m_Lock.Hold();
    const Engine::Transform& foots = Foots->GetTransform();
    for (int i = foots.ChildCount(); i-- > 0;) Engine::Destroy(foots.ChildAt(i).Object());
    if (!m_Curve) {
        m_CurveAnswered = false;
        AddressableUtility::LoadObject(AddressDefine::RebirthCurve,
                                       Engine::Bind<&RebirthLoadingView::OnCurveLoaded>(*this));
    }
    const PlayerActor* const hero = Hero();
    if (hero != nullptr && hero->RoleID() == GlobalDefine::ArtemisID) {
        m_Schema = std::make_unique<ArtemisRebirthLoadingViewSchema>();
    } else {
        m_Schema = std::make_unique<FilixRebirthLoadingViewSchema>();
    }
    m_Schema->Begin(*this);
    m_LoadingTask = Task::Create(Perform());
}

void RebirthLoadingView::OnHide() {
    m_Lock.Release();
    if (m_LoadingTask == nullptr) return;
    m_LoadingTask->Interrupt();
    End();
}

Engine::Routine RebirthLoadingView::Perform() {
    co_yield Wait::For(m_Schema->Perform(this));
    End();
}

void RebirthLoadingView::End() {
    m_LoadingTask = nullptr;
    EventDispatcher<GameEvent::LoadingViewFinish>::Invoke({});
}

void RebirthLoadingView::OnCurveLoaded(CurveScriptObject* curve) {
    m_Curve = Engine::Held(curve);
    m_CurveAnswered = true;
}

Engine::Routine RebirthLoadingView::WaitForCurve() {
    while (!m_CurveAnswered) co_yield Wait::Frame();
}

Engine::Routine RebirthLoadingView::PlayerPlay(std::string state) {
    Restart(*Player, state);
    co_yield Wait::Seconds(AnimatorUtility::ClipLength(*Player, state));
}

Engine::Routine RebirthLoadingView::CatPlay(std::string state) {
    Restart(*Cat, state);
    co_yield Wait::Seconds(AnimatorUtility::ClipLength(*Cat, state));
}

Engine::Routine RebirthLoadingView::CatMove() {
    Restart(*Cat, "CatWalk");
    const Vector2 start = CatTrans->AnchoredPosition;
    const float length = AnimatorUtility::ClipLength(*Cat, "CatWalk"), speed = EachMoveDistance / length;
    auto next = Footprints.begin();
    for (float elapsed = 0; length > elapsed;) {
        co_yield Wait::Frame();
        elapsed += Engine::Time::Delta();
        CatTrans->AnchoredPosition.x += speed * Engine::Time::Delta();
        for (; next != Footprints.end() && elapsed > next->Time; ++next) {
            LeaveFootprint(start + Vector2{speed * next->Time, 0} + next->Offset);
        }
    }
}

void RebirthLoadingView::LeaveFootprint(Vector2 place) const {
    const auto put = [place](Engine::SceneObject* print) {
        auto* const widget = print != nullptr ? Engine::RectTransform::Of(&print->GetTransform()) : nullptr;
        if (widget != nullptr) widget->AnchoredPosition = place;
    };
    AddressableUtility::GetGameObject(AddressDefine::FootPrint, Foots->GetTransform(), Engine::BindClosure(*this, put));
}

// Moves the cat along two curves, one for each axis, over the length of the clip.
Engine::Routine RebirthLoadingView::CatJump(Vector2 target) {
    Restart(*Cat, "CatJump");
    const Vector2 start = CatTrans->AnchoredPosition;
    const float length = AnimatorUtility::ClipLength(*Cat, "CatJump");
    const auto part = [&](std::size_t axis, float time) {
        if (!m_Curve || m_Curve->Curve.size() <= axis) return time / length;
        const Engine::Curve& curve = m_Curve->Curve[axis];
        if (time > curve.LastTime()) return 1.0f;
        return time > curve.FirstTime() ? curve(time / length) : 0.0f;
    };
    for (float elapsed = 0; length > elapsed;) {
        co_yield Wait::Frame();
        elapsed += Engine::Time::Delta();
        const Vector2 way = target - start;
        CatTrans->AnchoredPosition = start + Vector2{way.x * part(0, elapsed), way.y * part(1, elapsed)};
    }
}

Engine::Routine RebirthLoadingView::MoveTo(Engine::Ref<Engine::RectTransform> widget, Vector2 target) {
    const auto step = [&] {
        const Vector2 now = widget->AnchoredPosition;
        const Engine::Vector3 next = Engine::MoveTowards(Engine::Vector3{now.x, now.y, 0}, {target.x, target.y, 0},
                                                         RoleMoveSpeed * Engine::Time::Delta());
        widget->AnchoredPosition = {next.x, next.y};
    };
    for (; widget && !(widget->AnchoredPosition == target); step()) co_yield Wait::Frame();
}

Vector2 RebirthLoadingView::HeroPoint() const {
    const PlayerActor* const hero = Hero();
    const Engine::Camera* const camera = SystemController::CameraSystem->GetPlayerCamera();
    if (hero == nullptr || camera == nullptr) return {};
    return Utility::GetCanvasPositionFromWorldPosition(*camera, *Engine::RectTransform::Of(&Root.GetTransform()),
                                                       hero->Position());
}

}  // namespace Ashvane
