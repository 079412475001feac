#include "ui/DamageElement.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <ranges>

#include "cameras/CameraSystem.h"
#include "combat/damage/DamageResult.h"
#include "core/assets/AddressableComponentPool.h"
#include "core/assets/SpritePackSystem.h"
#include "core/helpers/Utility.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "data/LocalizationSystem.h"
#include "engine/animation/Animator.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "ui/DynamicCanvasSystem.h"

DESCRIBE(Ashvane::DamageElement, (), Image, Text, Animator, AnimationTrans);

namespace Ashvane {

CONTENT_KIND(Engine::Component, DamageElement);

using Engine::NameHash;
using Tables::GodType;

struct ShownDamageElements {
    std::vector<DamageElement*> All;  // the newest last
};

void DamageElement::Show(EffectType effectType, Engine::Vector3 originWorldPosition, bool isPlayer) {
    using Tables::TextId;
    // In the order of `EffectType`
    constexpr std::array Words{TextId::ShieldBroken, TextId::Slammed, TextId::Returned, TextId::Missed};
    Write(Localized(Words.at(std::size_t(effectType))));
    ShowSymbol(GodType::None);
    Begin(originWorldPosition);
    Play(isPlayer ? NameHash("PlayerEffect") : NameHash("MonsterEffect"));
}

void DamageElement::Show(const DamageResult& damageResult, Engine::Vector3 originWorldPosition, bool isPlayer,
                         float maxHp) {
    const float damage = damageResult.Damage;
    m_Damage = std::abs(damage);
    const std::string value = Engine::Format("{0}", m_Damage);
    ShowSymbol(damageResult.GodType);
    Begin(originWorldPosition);
    if (damageResult.IsCrit) {
        Write(Localized(Tables::TextId::CriticalHit, value));
        return Play(NameHash("Crit"));
    }
    Write(damage < 0 ? "+" + value : value);
    if (isPlayer) return Play(HeroState(damage, maxHp));
    // Canvas units of rise over which the number drifts by the drawn value
    constexpr float MaxYDistance = 83;
    const std::vector<float>& range = Table().GetKeyValue_Global().DamageRandomRange;
    m_Speed = Engine::Random::Float(range.at(0), range.at(1)) / MaxYDistance;
    Play(MonsterState(damageResult.GodType));
}

void DamageElement::AddDamage(const DamageResult& damage) {
    m_Damage += damage.Damage;
    Write(Engine::Format("{0}", m_Damage));
    AnimationTrans->SetLocalPosition({});
    m_LastY = 0;
    Animator->Play(NameHash("Combine"), 1, 0);
    Play(MonsterState(damage.GodType));
}

// The god's symbol stands right before the text, however long it is.
void DamageElement::Write(std::string_view text) {
    constexpr float Gap = 6;  // canvas units
    Text->Content = text;
    Engine::RectTransform::Of(&Image->GetTransform())->AnchoredPosition = {-Text->Preferred().x / 2 - Gap, 0};
}

int DamageElement::HeroState(float damage, float maxHp) {
    if (damage < 0) return NameHash("PlayerCure");
    const std::vector<float>& threshold = Table().GetKeyValue_Global().BloodThreshold;
    if (damage / maxHp > threshold.at(0)) return NameHash("PlayerLDamage");
    return damage / maxHp > threshold.at(1) ? NameHash("PlayerMDamage") : NameHash("PlayerSDamage");
}

int DamageElement::MonsterState(GodType god) {
    if (god == GodType::Hephaistos) return NameHash("FireGodsDamage");
    return god == GodType::Athena ? NameHash("AthenaDamage") : NameHash("MonsterDamage");
}

void DamageElement::ShowSymbol(GodType god) {
    const char* const name = god == GodType::Zeus         ? "Zeus_symbol"
                             : god == GodType::Athena     ? "Athena_symbol"
                             : god == GodType::Hephaistos ? "Hephaistos_symbol"
                                                          : nullptr;
    Image->Object().SetActive(name != nullptr);
    if (name != nullptr) Image->Picture = SystemController::SpritePackSystem->GetSprite(name);
}

void DamageElement::Begin(Engine::Vector3 originWorldPosition) {
    Engine::PerWorld<ShownDamageElements>().All.push_back(this);
    m_Lift = 0;
    m_WorldPosition = originWorldPosition;
    m_Speed = 0;
    m_LastY = 0;
    AnimationTrans->SetLocalPosition({});
    FollowPoint();
}

void DamageElement::Play(int state) {
    Animator->Play(state, 0, 0);
    m_Length = Animator->State().Length;
}

void DamageElement::FollowPoint() {
    const Engine::Camera* const camera = SystemController::CameraSystem->GetPlayerCamera();
    if (camera == nullptr) return;
    const Engine::Vector2 place = Utility::GetCanvasPositionFromWorldPosition(
        *camera, SystemController::DynamicCanvasSystem->GetDynamicCanvasRectTransform(), m_WorldPosition);
    MakeRoom(place);
    Engine::RectTransform::Of(&GetTransform())->AnchoredPosition = place + Engine::Vector2{0, m_Lift};
}

// Newer elements push this one up, also those above other actors.
void DamageElement::MakeRoom(Engine::Vector2 place) {
    constexpr float Width = 110, Height = 54;  // size of a number in canvas units
    const std::vector<DamageElement*>& shown = Engine::PerWorld<ShownDamageElements>().All;
    const Engine::Vector3 moved = AnimationTrans->LocalPosition();
    const Engine::Vector2 middle = place + Engine::Vector2{moved.x, moved.y};
    const std::ranges::subrange fromThis(std::ranges::find(shown, this), shown.end());
    for (const DamageElement* const newer : fromThis | std::views::drop(1)) {
        const Engine::Vector2 other = newer->Middle();
        const bool covers = std::abs(other.x - middle.x) < Width && std::abs(other.y - middle.y - m_Lift) < Height;
        if (covers) m_Lift = other.y + Height - middle.y;
    }
}

Engine::Vector2 DamageElement::Middle() const {
    const Engine::Vector3 moved = AnimationTrans->LocalPosition();
    return Engine::RectTransform::Of(&GetTransform())->AnchoredPosition + Engine::Vector2{moved.x, moved.y};
}

void DamageElement::OnDisable() { std::erase(Engine::PerWorld<ShownDamageElements>().All, this); }

// The animation moves the element up; the drift to the side follows from the rise since the last frame.
void DamageElement::OnFrame() {
    Engine::Vector3 moved = AnimationTrans->LocalPosition();
    moved.x += (moved.y - m_LastY) * m_Speed;
    m_LastY = moved.y;
    AnimationTrans->SetLocalPosition(moved);
    FollowPoint();
    m_Length -= Engine::Time::Delta();
    if (m_Length <= 0) AddressableComponentPool<DamageElement>::Release(this);
}

}  // namespace Ashvane
