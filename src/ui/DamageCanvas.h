#pragma once

#include "combat/Fwd.h"

namespace Ashvane {

// Shows above an actor what happens to him: numbers and words.
class DamageCanvas {
public:
    enum class EffectType { ShieldBreak, Collide, Parry, Evade };

    DamageCanvas(const SlotPoint& slotPoint, bool isPlayer, Actor& owner) {}

    void ShowDamage(const DamageResult& damageResult) {}
    void ShowEffect(EffectType effectType) {}
    void Clear() {}
};

}  // namespace Ashvane
