// How the hero reflects hits.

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

// The maker of a hit by an ability, if that maker can take damage; otherwise none.
IDamageTaker* FindStriker(const DamageResult& result) {
    // The creator tells whether an ability made the hit, while the maker is the one to strike back
    // at. A dynamic_cast of null gives null, so a hit without a creator has no striker.
    const bool byAbility = dynamic_cast<IAbilityBehaviour*>(result.DamageCreator.Get()) != nullptr;
    return byAbility ? dynamic_cast<IDamageTaker*>(result.DamageMaker.Get()) : nullptr;
}

}  // namespace

// Reflect does more than test: it calls Reflect on bullets, damages strikers and raises
// OnReflectDamage, so a second call for the same hit would repeat all that. A reflected hit is
// refused before Actor's own check runs.
bool PlayerActor::CanProcessDamage(DamageResult& result) { return !Reflect(result) && Actor::CanProcessDamage(result); }

void PlayerActor::ProcessToHurt(const DamageResult& result) {
    BlackMaskTip::ShowBlackMask(BlackMaskType::PlayerHurtMask);
    Actor::ProcessToHurt(result);
}

bool PlayerActor::Reflect(const DamageResult& result) {
    // ReflectAnything runs only if the skill didn't reflect the hit, so one hit isn't sent back
    // twice. A hit from outside the skill's area can still be stopped by a dash or the tag.
    const bool reflected = ReflectBySkill(result) || ReflectAnything(result);
    if (reflected) {
        DamageCanvas().ShowEffect(DamageCanvas::EffectType::Parry);
        OnReflectDamage.Invoke();
    }
    return reflected;
}

// A reflecting skill reflects bullets, and hits by actors inside the area that the skill strikes.
bool PlayerActor::ReflectBySkill(const DamageResult& result) {
    const AbilityHandler& skill = SkillDirector().CurrentSkill().Ability();
    if (SkillDirector().CurrentStage() != SkillStage::Acting || !Reflects(skill)) return false;
    if (ReflectBullet(result)) return true;
    IDamageTaker* const striker = FindStriker(result);
    if (striker == nullptr || !skill.IsInDamageDetector(*striker)) return false;
    ReflectOnto(*striker, result);
    return true;
}

// A reflecting dash and the tag `ReflectAll` stop all hits.
bool PlayerActor::ReflectAnything(const DamageResult& result) {
    const bool byDash = m_Dash->IsDashing() && Reflects(m_Dash->Ability());
    if (!byDash && !HasAnyTag(ActorTag::ReflectAll)) return false;
    if (ReflectBullet(result)) return true;
    IDamageTaker* const striker = FindStriker(result);
    // The hit is stopped even when there is nobody to strike back at, whereas ReflectBySkill lets
    // such a hit through.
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
    // Scales the damage of the incoming hit: 20 with a power of 1.5 sends back 30.
    info.Damage = result.Damage * ReflectPower();
    info.SourcePosition = Position();
    DamageSystem::ApplyDamage(*this, striker, info);
}

// Gives the same effect and event as Reflect, but deals no damage itself; the caller gets the
// factor to apply.
float PlayerActor::ParryBullet() {
    DamageCanvas().ShowEffect(DamageCanvas::EffectType::Parry);
    OnReflectDamage.Invoke();
    return ReflectPower();
}

float PlayerActor::ReflectPower() const {
    const Tables::Chapter* const chapter = Table().ChapterByID.Find(SystemController::GameLevelSystem->CurChapterID);
    // The two parts add up: an attribute of 1 and a chapter value of 0.5 give 1.5. A chapter that
    // isn't found adds 0.
    return Attribute().GetValue(AttributeType::ReflectPower) + (chapter != nullptr ? chapter->ReflectPower : 0);
}

}  // namespace Ashvane
