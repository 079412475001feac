#pragma once

#include <vector>

#include "abilities/BuffAbility.h"
#include "actors/Fwd.h"
#include "engine/base/Tracked.h"

namespace Ashvane {

// The buffs of one actor, in the order in which he got them.
class BuffDirector : public Engine::Tracked {
public:
    explicit BuffDirector(Actor& owner);

    const std::vector<BuffAbility>& Buffs() const { return m_Buffs; }

    void Acquire(int buffID, IAbilityBehaviour& sourceAbility);  // its row says what happens when he has it already
    void Clear() { m_Buffs.clear(); }                            // after his abilities

private:
    bool Overlay(const BuffAbility& present) const;  // true: that is all
    void OnAbilityDeprive(IAbilityBehaviour& ability);

    Actor& m_Owner;
    std::vector<BuffAbility> m_Buffs;
};

}  // namespace Ashvane
