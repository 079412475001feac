#pragma once

#include "abilities/passivities/PassivityEffect.h"

namespace Ashvane {

// Changes the owner's other abilities: the present ones, and those acquired while the effect lasts.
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
