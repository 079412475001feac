#include "ui/DamageCanvas.h"

#include <algorithm>

#include "actors/Actor.h"
#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableComponentPool.h"
#include "core/helpers/GlobalDefine.h"
#include "engine/loop/Time.h"
#include "levels/GameLevelSystem.h"
#include "ui/DynamicCanvasSystem.h"

namespace Ashvane {

bool DamageCanvas::DamageElementInfo::IsBusy() const {
    constexpr float CanIncreseTime = 0.25f;  // seconds
    return Engine::Time::Now() - LastStartTime <= CanIncreseTime;
}

DamageCanvas::DamageCanvas(const SlotPoint& slotPoint, bool isPlayer, Actor& owner)
    : m_SlotPoint(slotPoint), m_IsPlayer(isPlayer), m_Owner(owner) {
    if (isPlayer) ShowHealings();
}

void DamageCanvas::ShowHealings() {
    m_Owner.Attribute().OnAttributeChange += Engine::Bind<&DamageCanvas::OnAttributeChanged>(*this);
}

void DamageCanvas::Clear() {
    m_Owner.Attribute().OnAttributeChange -= Engine::Bind<&DamageCanvas::OnAttributeChanged>(*this);
}

// Shows healing as negative damage.
void DamageCanvas::OnAttributeChanged(const AttributeChangeInfo& info) {
    if (info.AttributeType != AttributeType::CurrentHealth || info.NewValue <= info.OldValue) return;
    if (SystemController::GameLevelSystem->CurGameLevelID == GlobalDefine::HomeLevelID) return;
    DamageResult healing;
    healing.Damage = info.OldValue - info.NewValue;
    ShowDamage(healing);
}

Engine::Vector3 DamageCanvas::Tip() const { return m_SlotPoint.GetSlotPosition(TransformSlot::Tip); }

template <class F> void DamageCanvas::GetElement(F show) {
    AddressableComponentPool<DamageElement>::GetGameObject(
        AddressDefine::DamageElement, SystemController::DynamicCanvasSystem->GetDynamicCanvasRectTransform(),
        Engine::BindClosure(*this, [show](DamageElement* element) { show(*element); }));
}

void DamageCanvas::ShowEffect(EffectType effectType) {
    GetElement([=, this](DamageElement& element) { element.Show(effectType, Tip(), m_IsPlayer); });
}

void DamageCanvas::ShowDamage(const DamageResult& damageResult) {
    if (!damageResult.IsCrit && !m_IsPlayer && AddToShown(damageResult)) return;
    Engine::Vector3 place = Tip();
    DamageElementInfo* slot = nullptr;
    if (!damageResult.IsCrit) {
        slot = std::ranges::find_if_not(m_DamageElementInfos, &DamageElementInfo::IsBusy);
        if (slot == m_DamageElementInfos.end()) return;
        constexpr float Aside[] = {0, 0.5f, -0.5f};  // metres
        place.x += Aside[slot - m_DamageElementInfos.begin()];
        *slot = {damageResult.GodType, damageResult.DamageType, Engine::Time::Now(), {}};
    }
    GetElement([=, this](DamageElement& element) {
        element.Show(damageResult, place, m_IsPlayer, m_Owner.Attribute().GetValue(AttributeType::MaxHealth));
        if (slot != nullptr) slot->DamageElement = &element;
    });
}

bool DamageCanvas::AddToShown(const DamageResult& damageResult) {
    for (DamageElementInfo& shown : m_DamageElementInfos) {
        if (shown.GodType != damageResult.GodType || shown.DamageType != damageResult.DamageType) continue;
        if (!shown.IsBusy() || !shown.DamageElement) continue;
        shown.DamageElement->AddDamage(damageResult);
        shown.LastStartTime = Engine::Time::Now();
        return true;
    }
    return false;
}

}  // namespace Ashvane
