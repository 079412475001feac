/*
 * Turns a row of the skill table into an ability and works out where a skill should point.
 * `Acquire` creates the ability, fills its variables and only then starts it. `FixDirection` asks
 * that same ability for its targeting values, so it relies on `Acquire` having run; it then goes
 * through all damage takers and lets `Aim` keep the best one.
 */
#include "abilities/SkillAbility.h"

#include <limits>

#include "abilities/AbilityDescriptor.h"
#include "abilities/AbilityDirector.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/RowVariables.h"
#include "actors/Actor.h"
#include "combat/damage/CheckBoxUtility.h"
#include "combat/damage/DamageTaker.h"
#include "core/helpers/EngineExtension.h"
#include "data/DataTableSystem.h"

namespace Ashvane {

using Engine::Vector3;

// The id is kept even if the table has no such row; `IsValid` tells by the row, not by the id.
SkillAbility::SkillAbility(int id, Tables::GodType godType)
    : ID(id), m_Configuration(Table().SkillByID.Find(id)), m_GodType(godType) {}

void SkillAbility::Acquire(AbilityDirector& abilityDirector, const IAbilityBehaviour* giver) {
    if (!IsValid()) return;
    m_Ability = abilityDirector.CreateHandler({ID, m_Configuration->Type, m_GodType}, abilityDirector.DamageMaker());
    ForEachVariable(*m_Configuration, [&](std::string_view name, auto value) { m_Ability.SetVariable(name, value); });
    // After the row's values, so that for a variable which both sides declare the giver's counts.
    // Both steps come before the ability starts.
    if (giver != nullptr) m_Ability.CopyVariableReferenceFrom(giver->Variables());
    m_Ability.Acquire();
}

namespace {

// Chooses a target for a skill. A candidate replaces the chosen target when it isn't farther away, and is either the
// first one within the near distance or closer to the aimed direction.
class Aim {
public:
    Aim(Vector3 direction, float nearDistance) : m_Aim(direction), m_NearDistance(nearDistance) {}

    void Offer(Vector3 direction, float distance) {
        if (m_Distance < distance) return;
        // With a near distance of 3, a candidate at 2 replaces one at 5 whatever its angle. After
        // that a candidate at 1 must also lie closer to the aim, and one at 2.5 is out because it
        // is farther away.
        const bool isNear = m_Distance > m_NearDistance && distance <= m_NearDistance;
        if (m_Found && !isNear && Dot(direction, m_Aim) <= Dot(m_Direction, m_Aim)) return;
        m_Found = true;
        m_Direction = direction;
        m_Distance = distance;
    }
    Vector3 Direction(Vector3 without) const { return m_Found ? m_Direction : without; }

private:
    Vector3 m_Aim, m_Direction;
    float m_NearDistance, m_Distance = std::numeric_limits<float>::max();
    bool m_Found = false;
};

}  // namespace

Vector3 SkillAbility::FixDirection(const Engine::Transform& source, Vector3 inputDirection) const {
    // A zero vector has no direction to normalize.
    const bool isZero = inputDirection.x == 0 && inputDirection.y == 0 && inputDirection.z == 0;
    const Vector3 aim = isZero ? source.Forward() : Normalize(inputDirection);
    const auto target = m_Ability.GetAutoDetectTargetParams();
    if (!target) return aim;
    const float yaw = ToEuler(Engine::LookRotation(aim)).y;
    // The sector is centred on the aim: a yaw of 90 and an angle of 60 give 60 to 120 degrees.
    const CheckBoxUtility::Sector sector{.Position = EngineExtension::ToFloat2(source.Position()),
                                         .minAxiesAngle = yaw - target->Angle / 2,
                                         .maxAxiesAngele = yaw + target->Angle / 2,
                                         .MaxDistance = target->Distance};
    Aim best(aim, target->NearDistance);
    Vector3 fallback = aim;
    float fallbackDistance = std::numeric_limits<float>::max();
    for (const DamageTaker* taker : DamageTaker::Takers()) {
        const auto* const actor = dynamic_cast<const Actor*>(taker->Taker());
        if (actor == nullptr || &actor->GetTransform() == &source || !actor->IsAlive()) continue;
        const Vector3 offset = actor->Position() - source.Position(), direction = Normalize(offset);
        const float distance = Length(offset);
        // Noted before the sector test, so the nearest living actor on any side and at any
        // distance is known. It counts only if nobody is found in the sector; with the option off,
        // the fallback stays the aim.
        if (target->AutoTargetFallback360 && distance < fallbackDistance) {
            fallback = direction;
            fallbackDistance = distance;
        }
        const CheckBoxUtility::Circle body{EngineExtension::ToFloat2(actor->Position()), actor->Radius()};
        if (CheckBoxUtility::CheckSectorAndCircle(sector, body)) best.Offer(direction, distance);
    }
    return best.Direction(fallback);
}

}  // namespace Ashvane
