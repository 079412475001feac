/*
 * Plays an attack on an actor in timed steps. `Load` copies the numbers of the skill's row into
 * pooled variables, which the strike needs later. `Perform` enters the skill and plays the
 * animation, waits for the strike time, lets `Strike` sweep an area, shoot bullets or do both, and
 * ends the skill after its duration.
 */
#include "samples/arena/Blow.h"

#include "abilities/RowVariables.h"
#include "abilities/SkillDirector.h"
#include "actors/AnimatorDirector.h"
#include "combat/BulletSystem.h"
#include "combat/area/DamageDetectorHandler.h"
#include "core/assets/AddressableUtility.h"
#include "core/helpers/LayerDefine.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/base/Text.h"
#include "sounds/AudioSystem.h"
#include "variables/VariableContainer.h"
#include "variables/VariableDefine.h"

namespace Ashvane {

// Needs a row for `Skill`. Variables without a name are left out, since `Value` looks them up by
// name.
void Blow::Load() {
    const Tables::Skill& row = SystemController::DataTableSystem->Table().SkillByID.At(Skill);
    std::vector<VariableDefine> defines;
    ForEachVariable(row, [&](std::string_view name, float value) {
        if (!name.empty()) defines.push_back({.Name = std::string(name), .GUID = std::string(name), .Value = value});
    });
    m_Variables = &ObjectPool<VariableContainer>::Get();
    m_Variables->Initialize(defines);
}

float Blow::Value(std::string_view variable) const {
    float value = 0;
    m_Variables->GetByName(variable, value);
    return value;
}

Engine::Routine Blow::Perform(Engine::Ref<Actor> actor) const {
    const SkillAbility skill(Skill, {});
    // Asked again after each wait, since the actor can be gone or in another skill by then. In
    // that case there is no strike, and the skill now running isn't interrupted.
    const auto goesOn = [&] { return actor && actor->SkillDirector().CurrentSkill().ID == Skill; };
    actor->SkillDirector().Enter(skill, SkillStage::Preparing);
    actor->Animator().Play(Engine::NameHash(State));
    co_yield Engine::Wait::Seconds(StrikeTime);
    if (goesOn()) {
        actor->SkillDirector().Enter(skill, SkillStage::Acting);
        Strike(*actor);
        // With a strike at 0.4 seconds and a duration of 1, another 0.6 remain.
        co_yield Engine::Wait::Seconds(Duration - StrikeTime);
    }
    if (goesOn()) actor->SkillDirector().Interrupt();
}

void Blow::Strike(Actor& actor) const {
    SystemController::AudioSystem->Play2DSound(Audio);
    const bool isHero = actor.Layer() == LayerDefine::Player().Index;
    const TargetFilter targets = isHero ? TargetFilter::PlayerTarget : TargetFilter::MonsterTarget;
    // A blow can have an area, a bullet, both or neither. With a bullet it needs a `Locator` too,
    // which `Shoot` dereferences.
    if (Area != nullptr) Sweep(actor, targets);
    if (Bullet) Shoot(actor, targets);
}

void Blow::Sweep(Actor& actor, TargetFilter targets) const {
    DamageDetectorOrder order{{.DamageType = DamageType::NormalAttack, .RetreatSpeed = Value("RetreatSpeed")}};
    order.DamageMaker = &actor;
    order.TargetFilter = targets;
    order.DamageMaterial = Material;
    order.Transform = &actor.GetTransform();
    order.Variables = m_Variables;
    DamageSystem::ActiveDamageDetector(order, *Area);
}

void Blow::Shoot(Actor& actor, TargetFilter targets) const {
    BulletOrder order{{.DamageType = DamageType::SpecialAttack, .RetreatSpeed = Value("RetreatSpeed")}};
    order.Creator = &actor;
    order.TargetFilter = targets;
    order.Scale = Value("Range");
    order.Descriptor = Bullet.Get();
    order.Variables = m_Variables;
    SystemController::BulletSystem->EmitManyBullets(
        actor, *Locator, order, Emitter.ToEmitter(actor.GetTransform(), actor.GetTransform(), *m_Variables));
}

}  // namespace Ashvane
