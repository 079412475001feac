#pragma once

namespace Ashvane {

// A running skill: commands, and what may end it early at this moment.
class IAbilityOfSkill {
public:
    virtual ~IAbilityOfSkill() = default;

    virtual void Begin() = 0;
    virtual void Interrupt() = 0;
    virtual bool CanEndByDashNow() const = 0;
    virtual bool CanEndByOtherSkillNow() const = 0;
    virtual bool CanEndByMoveNow() const = 0;
};

class IAbilityOfChargeableSkill {
public:
    virtual ~IAbilityOfChargeableSkill() = default;
    virtual void Cast() = 0;
};

}  // namespace Ashvane
