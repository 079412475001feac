#pragma once

namespace Ashvane {

// A running ability that its owner performs: what he can do with it, and what may cut it short by now.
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
