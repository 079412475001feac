#pragma once

#include "abilities/passivities/PassivityEffect.h"

namespace Ashvane {

// Changes the other abilities of its owner: those that he has, and those that he gets while it lasts.
class OtherAbilitiesEffect : public PassivityEffect {
protected:
    void Spread();
    void Undo() override;

    virtual bool Concerns(IAbilityBehaviour& other) const = 0;
    virtual void Change(IAbilityBehaviour& other) = 0;
    virtual void ChangeBack(IAbilityBehaviour& other) = 0;

private:
    void OnAcquire(IAbilityBehaviour& other);
};

}  // namespace Ashvane
