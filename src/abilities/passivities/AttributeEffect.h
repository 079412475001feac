#pragma once

#include "abilities/passivities/Addend.h"
#include "abilities/passivities/PassivityEffect.h"
#include "actors/Actor.h"

namespace Ashvane {

// Adds to an attribute of the owner. `Addition` is called at every reading of the attribute.
class AttributeEffect : public PassivityEffect {
protected:
    void Modify(Actor& owner, AttributeType attribute) {
        m_Owner = &owner;
        owner.Attribute().AddModifier(InstanceId(), attribute,
                                      [this] { return m_Addend.Read([this] { return Addition(); }); });
    }
    virtual float Addition() const = 0;

    const Actor& Owner() const { return *m_Owner; }
    void Undo() override { m_Owner->Attribute().RemoveModifier(InstanceId()); }

private:
    Actor* m_Owner = nullptr;  // outlives the abilities
    Addend m_Addend;
};

}  // namespace Ashvane
