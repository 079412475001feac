#pragma once

#include "abilities/passivities/PassivityEffect.h"
#include "actors/Actor.h"

namespace Ashvane {

// Adds something to an attribute of its owner. What that is gets asked at every reading.
class AttributeEffect : public PassivityEffect {
protected:
    void Modify(Actor& owner, AttributeType attribute) {
        m_Owner = &owner;
        owner.Attribute().AddModifier(InstanceId(), attribute, [this] { return Addition(); });
    }
    virtual float Addition() const = 0;

    const Actor& Owner() const { return *m_Owner; }
    void Undo() override { m_Owner->Attribute().RemoveModifier(InstanceId()); }

private:
    Actor* m_Owner = nullptr;  // outlives his abilities
};

}  // namespace Ashvane
