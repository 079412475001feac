/*
 * Drives a health bar on the canvas that follows a target in the world. RefreshHp sets the front
 * fills at once, while OnFrame moves the fills behind them afterwards, at the pace the trail timer
 * allows. SetInformation starts the following; Release ends it and refills both bars, so the
 * object can serve again.
 */
#include "ui/BloodElement.h"

#include "actors/AnimationDefinition.h"
#include "cameras/CameraSystem.h"
#include "core/helpers/Utility.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/animation/Animator.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "ui/DynamicCanvasSystem.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, BloodElement);

namespace {

constexpr Engine::Vector2 SizeOf(Tables::BodyType bodyType) {
    switch (bodyType) {
        case Tables::BodyType::Thin:
            return {320, 100};
        case Tables::BodyType::Mid:
            return {400, 100};
        default:
            return {450, 100};
    }
}

}  // namespace

void BloodElement::OnWake() {
    m_Blood = FindBar("Animator/Blood", "Animator/FakeBlood");
    m_EliteBlood = FindBar("Animator/EliteHp/EliteBlood", "Animator/EliteHp/EliteFakeBlood");
    m_EliteHp = Object().Child("Animator/EliteHp");
    m_BossFlag = Object().Child("Animator/BossFlag");
    m_Animator = Object().Child("Animator")->Get<Engine::Animator>();
}

BloodElement::Bar BloodElement::FindBar(std::string_view now, std::string_view before) const {
    return {Object().Child(now)->Get<Engine::Image>(), Object().Child(before)->Get<Engine::Image>()};
}

void BloodElement::SetInformation(Engine::Transform& followTrans, bool elite, Tables::BodyType bodyType) {
    m_FollowTrans = &followTrans;
    m_Follows = true;
    m_BossFlag->SetActive(elite);
    const float rate = elite ? Table().GetKeyValue_Global().EliteBloodElementRate : 1;
    Engine::RectTransform::Of(&GetTransform())->Size = SizeOf(bodyType) * rate;
    FollowTarget();
}

void BloodElement::RefreshHp(float percent, bool shield) {
    // Must come before the fills change: equal fills mean the trail has caught up, and a new loss
    // then starts the hold again.
    m_Trail.OnHealthChanged(m_Blood.Before->Fill == m_Blood.Now->Fill);
    // With a shield the main bar stays full and the elite bar shows the percentage: 0.4 gives
    // fills of 1 and 0.4.
    m_Blood.Now->Fill = shield ? 1 : percent;
    if (shield) m_EliteBlood.Now->Fill = percent;
    m_EliteHp->SetActive(shield);
}

void BloodElement::OnFrame() {
    if (!m_Follows) return;
    FollowTarget();
    // The step is 0 during the hold; after it, a frame of 0.02 seconds allows 5 * 0.02 = 0.1 of
    // the bar.
    const float step = m_Trail.Step(Engine::Time::Delta());
    for (const Bar& bar : {m_Blood, m_EliteBlood}) {
        bar.Before->Fill = Engine::MoveTowards(bar.Before->Fill, bar.Now->Fill, step);
    }
}

void BloodElement::FollowTarget() {
    // Once the target is gone, the last known position is still projected, so the bar stays there
    // while the camera moves.
    if (m_FollowTrans) m_LastFollowPosition = m_FollowTrans->Position();
    const Engine::Camera* const camera = SystemController::CameraSystem->GetPlayerCamera();
    if (camera == nullptr) return;
    Engine::RectTransform::Of(&GetTransform())->AnchoredPosition = Utility::GetCanvasPositionFromWorldPosition(
        *camera, SystemController::DynamicCanvasSystem->GetDynamicCanvasRectTransform(), m_LastFollowPosition);
}

void BloodElement::End() { m_Animator->Play(AnimationDefinition::State::Death); }

void BloodElement::Release() {
    for (const Bar& bar : {m_Blood, m_EliteBlood}) bar.Now->Fill = bar.Before->Fill = 1;
    m_EliteHp->SetActive(false);
    m_Follows = false;
}

}  // namespace Ashvane
