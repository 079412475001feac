#pragma once

#include "abilities/AbilityHandler.h"
#include "data/Fwd.h"
#include "data/rows/Enumerations.h"
#include "engine/base/Maths.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// A skill of an actor, or none: its row and the ability that does what it says.
class SkillAbility {
public:
    SkillAbility() = default;
    explicit SkillAbility(int id, Tables::GodType godType = {});  // without its ability

    int ID = 0;

    bool IsValid() const { return m_Configuration != nullptr; }
    const Tables::Skill* Configuration() const { return m_Configuration; }
    Tables::GodType GodType() const { return m_GodType; }  // for whom it is performed
    const AbilityHandler& Ability() const { return m_Ability; }

    // With the row's values. What both declare it shares with the giver: a wish that raises its skill later on.
    void Acquire(AbilityDirector& abilityDirector, const IAbilityBehaviour* giver);
    void Deprive() { m_Ability.Deprive(); }

    bool Chargeable() const { return m_Ability.IsChargeableSkill(); }
    float GetActingEndTime() const { return m_Ability.GetSkillActingTime(); }  // a combo goes on from then

    // Where it goes: to somebody whom the player may mean by this direction, else there. Without a direction he means
    // where he faces.
    Engine::Vector3 FixDirection(const Engine::Transform& source, Engine::Vector3 inputDirection) const;

    bool operator==(const SkillAbility& other) const { return ID == other.ID; }

private:
    const Tables::Skill* m_Configuration = nullptr;
    Tables::GodType m_GodType{};
    AbilityHandler m_Ability;
};

}  // namespace Ashvane
