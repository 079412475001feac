#pragma once

#include <vector>

#include "abilities/BuffAbility.h"
#include "actors/Fwd.h"
#include "engine/base/Tracked.h"

namespace Ashvane {

// The buffs of one actor, in the order of their acquisition.
class BuffDirector : public Engine::Tracked {
public:
    explicit BuffDirector(Actor& owner);

    const std::vector<BuffAbility>& Buffs() const { return m_Buffs; }

    // The buff's row says what happens when the actor already has it.
    void Acquire(int buffID, IAbilityBehaviour& sourceAbility);
    void Clear() { m_Buffs.clear(); }  // call it after the actor's abilities have ended

private:
    bool Overlay(const BuffAbility& present) const;  // true: the present buff stays, and no new one begins
    void OnAbilityDeprive(IAbilityBehaviour& ability);

    Actor& m_Owner;
    std::vector<BuffAbility> m_Buffs;
};

}  // namespace Ashvane
