/*
 * Builds the hero from the role's row, swaps skills when abilities replace them and keeps the
 * hero's steps on the navigation mesh. `OnWake` creates the directors, so it has to run before
 * `Initialize`, which passes the row's values to the dash and then creates the controller.
 * `ChangeSkill` and `ResetSkill` write the same skill slots, one from given ids, the other from
 * the row. `TranslatePosition` takes its target from `FindFooting` and drops a step for which
 * there is none.
 */
#include "actors/PlayerActor.h"

#include "abilities/DashDirector.h"
#include "abilities/GodWishDirector.h"
#include "abilities/GodlikeDirector.h"
#include "abilities/SkillDirector.h"
#include "actors/DescribeActors.h"
#include "battle/LocalPlayerController.h"
#include "core/helpers/NavMeshDefine.h"
#include "data/DataTableSystem.h"
#include "engine/data/Kinds.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/CharacterController.h"
#include "engine/render/Material.h"
#include "engine/scene/Objects.h"
#include "ui/DamageCanvas.h"

DESCRIBE(Ashvane::PlayerActor, (Ashvane::Actor));

namespace Ashvane {

CONTENT_KIND(Engine::Component, PlayerActor);

using Engine::Vector3;
using Tables::SkillType;

// Constructor and destructor are defined here, where the directors and the controller are complete
// types. `std::unique_ptr` needs that to delete them.
PlayerActor::PlayerActor() = default;
PlayerActor::~PlayerActor() = default;

void PlayerActor::OnWake() {
    // Looked up once and kept for `NavMeshQueryFilter`. It comes before the base method, so that
    // the filter is ready should that method ask for it.
    m_NavAgentType = NavMeshDefine::GetAgentType("Humanoid");
    Actor::OnWake();
    m_GodWish = std::make_unique<GodWishDirector>(AbilityDirector());
    m_Dash = std::make_unique<DashDirector>(*this);
    m_Godlike = std::make_unique<GodlikeDirector>(*this);
}

// The running dash, skill or animation ends here, and its end isn't reported. So the controller is set back to walking.
void PlayerActor::OnDisable() {
    m_Dash->Interrupt();  // first, while the hero still has the tag that the end of the dash removes
    Actor::OnDisable();
    // There is no controller before `Initialize`, and the hero can be disabled earlier.
    if (m_Controller != nullptr) m_Controller->Walk();
}

void PlayerActor::OnDestroy() {
    Actor::OnDestroy();
    if (m_Controller != nullptr) m_Controller->Destroy();
    // The materials end with the hero, so nothing may go on using them after this.
    for (const auto& material : Materials) {
        if (material) Engine::Destroy(*material);
    }
}

void PlayerActor::Initialize(int roleId) {
    m_RoleID = roleId;
    m_RoleConfig = Table().RoleByID.Find(roleId);
    // An unknown role leaves the row null, and `ReadConfiguration` must not run without one.
    if (m_RoleConfig != nullptr) ReadConfiguration();
    m_Controller = std::make_unique<LocalPlayerController>();
    m_Controller->SetOwner(*this);
}

void PlayerActor::ReInitialize() {
    // Clearing comes before reading, so that it can't remove the values and skills that are read
    // next.
    Clear();
    ReadConfiguration();
    DamageCanvas().ShowHealings();
}

void PlayerActor::ReadConfiguration() {
    const Tables::Role& role = *m_RoleConfig;
    Locomotion().Initialize(Attribute(), role.RotationSpeed, role.BasicMovementSpeed, role.MovementAcceleration);
    Attribute().InitializeValue(AttributeType::MaxHealth, float(role.Health));
    Attribute().InitializeValue(AttributeType::MaxReliveCount, 1);
    m_Dash->Initialize(role.CanDashByHold, role.DashAbilityID, role.DashCount);
    CanNormalAttackByHold = role.CanNormalAttackByHold;
    // `Godlike` isn't in the list: the row's skills don't include one, and `ResetSkill` would only
    // take it away.
    for (const SkillType type : {SkillType::NormalAttack, SkillType::SpecialAttack, SkillType::DashNormalAttack,
                                 SkillType::DashSpecialAttack}) {
        ResetSkill(type);
    }
}

void PlayerActor::SetNormalAttacks(std::span<const int> ids, Tables::GodType godType, IAbilityBehaviour* giver) {
    NormalAttacks.clear();
    for (const int id : ids) {
        const SkillAbility attack = SkillDirector().Acquire(id, godType, giver);
        // If the second of the ids 11, 12 and 13 can't be loaded, the combo is 11, 13. An empty
        // list leaves the hero without normal attacks.
        if (attack.Ability().IsSkill()) NormalAttacks.push_back(attack);  // the combo leaves out what can't be loaded
    }
}

void PlayerActor::ChangeSkill(SkillType skillType, Tables::GodType godType, IAbilityBehaviour& giver,
                              std::span<const int> newSkills) {
    // A function rather than a value, so that `newSkills[0]` is read only in the cases that need
    // it. The span isn't checked: a single skill needs at least one id, and `Godlike` needs two.
    const auto acquire = [&] { return SkillDirector().Acquire(newSkills[0], godType, &giver); };
    switch (skillType) {
        case SkillType::NormalAttack:
            return SetNormalAttacks(newSkills, godType, &giver);
        case SkillType::SpecialAttack:
            SpecialAttack = acquire();
            break;
        case SkillType::Godlike:
            return m_Godlike->Acquire(godType, newSkills[0], newSkills[1], &giver);
        case SkillType::DashNormalAttack:
            DashNormalAttack = acquire();
            break;
        case SkillType::DashSpecialAttack:
            DashSpecialAttack = acquire();
            break;
        default:
            break;
    }
}

void PlayerActor::ResetSkill(SkillType skillType) {
    switch (skillType) {
        case SkillType::NormalAttack:
            // The default arguments apply, so the hero's own attacks have no giver.
            return SetNormalAttacks(m_RoleConfig->NormalAttackAbility);
        case SkillType::SpecialAttack:
            SpecialAttack = SkillDirector().Acquire(m_RoleConfig->SpecialAttackAbility);
            break;
        case SkillType::Godlike:
            return m_Godlike->Deprive();
        case SkillType::DashNormalAttack:
            DashNormalAttack = SkillDirector().Acquire(m_RoleConfig->DashNormalAttackAbility);
            break;
        case SkillType::DashSpecialAttack:
            DashSpecialAttack = SkillDirector().Acquire(m_RoleConfig->DashSpeciallAttackAbility);
            break;
        default:
            break;
    }
}

void PlayerActor::Clear() {
    Actor::Clear();
    m_GodWish->Clear();
    m_Dash->Clear();
    m_Godlike->Clear();
}

Engine::NavFilter PlayerActor::NavMeshQueryFilter() const {
    // Unlike a monster's filter, this one leaves out the areas for jumping and flying, so
    // `FindFooting` doesn't look for places there.
    return {m_NavAgentType, NavMeshDefine::Walkable().Mask | NavMeshDefine::Trap().Mask};
}

void PlayerActor::OnRootMotion(Vector3 deltaPosition, Engine::Quaternion deltaRotation) {
    // While a dash runs, both the movement and the turn of the animation are dropped.
    if (!m_Dash->IsDashing()) Actor::OnRootMotion(deltaPosition, deltaRotation);
}

void PlayerActor::TranslatePosition(Vector3 delta) {
    const Vector3 from = Position();
    // The height of `delta` is ignored, because the mesh decides how high the hero stands. From
    // (2, 0, 3) a step of (1, 5, 0) aims at (3, 0, 3).
    const auto footing = FindFooting({from.x + delta.x, from.y, from.z + delta.z});
    // `Move` takes a difference, not a place. Without footing the hero stays where it is.
    if (footing) CharacterController().Move(*footing - from);
}

// The nearest point on the navigation mesh, or else the edge of the mesh on the way to the target. Without both, a
// point of the mesh at one of a few other heights.
std::optional<Vector3> PlayerActor::FindFooting(Vector3 target) const {
    const Engine::NavFilter filter = NavMeshQueryFilter();
    const float radius = Radius();
    if (const auto near = Engine::Navigation::Sample(target, radius, filter)) return near;
    const Engine::NavRay way = Engine::Navigation::Raycast(Position(), target, filter);
    // The ray starts at the hero, and its position counts as an edge only if it both began and was
    // stopped.
    if (way.Stopped && way.Began) return way.Position;
    // Heights are multiples of the radius, counted from 0 and not from the hero. A radius of 0.5
    // tries 0, 0.5, -0.5, 1 and -1 in this order, and the first hit wins.
    for (const int height : {0, 1, -1, 2, -2}) {
        const Vector3 point = {target.x, radius * float(height), target.z};
        if (const auto near = Engine::Navigation::Sample(point, radius, filter)) return near;
    }
    return std::nullopt;
}

}  // namespace Ashvane
