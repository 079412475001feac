// How the hero turns hits back.

#include "abilities/AbilityTag.h"
#include "abilities/DashDirector.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/SkillDirector.h"
#include "actors/PlayerActor.h"
#include "combat/DamageSystem.h"
#include "combat/bullets/Bullet.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "levels/GameLevelSystem.h"
#include "ui/BlackMaskTip.h"
#include "ui/DamageCanvas.h"

namespace Ashvane {

namespace {

bool Reflects(const AbilityHandler& ability) {
    return DamageTagExtension::HasTag(ability.Tag().DamageTag(), DamageTag::Reflect);
}

// Whoever has struck with an ability and can be struck himself; else none.
IDamageTaker* FindStriker(const DamageResult& result) {
    const bool byAbility = dynamic_cast<IAbilityBehaviour*>(result.DamageCreator.Get()) != nullptr;
    return byAbility ? dynamic_cast<IDamageTaker*>(result.DamageMaker.Get()) : nullptr;
}

}  // namespace

bool PlayerActor::CanProcessDamage(DamageResult& result) { return !Reflect(result) && Actor::CanProcessDamage(result); }

void PlayerActor::ProcessToHurt(const DamageResult& result) {
    BlackMaskTip::ShowBlackMask(BlackMaskType::PlayerHurtMask);
    Actor::ProcessToHurt(result);
}

bool PlayerActor::Reflect(const DamageResult& result) {
    const bool reflected = ReflectBySkill(result) || ReflectAnything(result);
    if (reflected) {
        DamageCanvas().ShowEffect(DamageCanvas::EffectType::Parry);
        OnReflectDamage.Invoke();
    }
    return reflected;
}

// A skill turns back what comes out of the area that it strikes, and bullets.
bool PlayerActor::ReflectBySkill(const DamageResult& result) {
    const AbilityHandler& skill = SkillDirector().CurrentSkill().Ability();
    if (SkillDirector().CurrentStage() != SkillStage::Acting || !Reflects(skill)) return false;
    if (ReflectBullet(result)) return true;
    IDamageTaker* const striker = FindStriker(result);
    if (striker == nullptr || !skill.IsInDamageDetector(*striker)) return false;
    ReflectOnto(*striker, result);
    return true;
}

// Such a dash, and the tag, stop everything.
bool PlayerActor::ReflectAnything(const DamageResult& result) {
    const bool byDash = m_Dash->IsDashing() && Reflects(m_Dash->Ability());
    if (!byDash && !HasAnyTag(ActorTag::ReflectAll)) return false;
    if (ReflectBullet(result)) return true;
    IDamageTaker* const striker = FindStriker(result);
    if (striker != nullptr) ReflectOnto(*striker, result);
    return true;
}

bool PlayerActor::ReflectBullet(const DamageResult& result) {
    auto* const bullet = dynamic_cast<Bullet*>(result.DamageCreator.Get());
    if (bullet != nullptr) bullet->Reflect(*this);
    return bullet != nullptr;
}

void PlayerActor::ReflectOnto(IDamageTaker& striker, const DamageResult& result) {
    DamageInfo info{{.DamageType = DamageType::Reflect, .GodType = Tables::GodType::Athena, .PowerToPlayer = 0}};
    info.DamageCreator = this;
    info.Damage = result.Damage * ReflectPower();
    info.SourcePosition = Position();
    DamageSystem::ApplyDamage(*this, striker, info);
}

float PlayerActor::ParryBullet() {
    DamageCanvas().ShowEffect(DamageCanvas::EffectType::Parry);
    OnReflectDamage.Invoke();
    return ReflectPower();
}

float PlayerActor::ReflectPower() const {
    const Tables::Chapter* const chapter =
        SystemController::DataTableSystem->Table().ChapterByID.Find(SystemController::GameLevelSystem->CurChapterID);
    return Attribute().GetValue(AttributeType::ReflectPower) + (chapter != nullptr ? chapter->ReflectPower : 0);
}

}  // namespace Ashvane
