#pragma once

#include "core/helpers/Flags.h"

namespace Ashvane {

// The kind of action that deals a hit. Attacks have the same numbers as their `Tables::SkillType`.
enum class DamageType {
    None,
    NormalAttack,
    SpecialAttack,
    Godlike,
    DashNormalAttack,
    DashSpecialAttack,
    Trap,
    Reflect,
    Retreat  // collision after a knock-back
};

// Marks hits for abilities that react to them.
enum class DamageTag {
    None = 0,
    FireBall = 1,
    FireStone = 2,
    FireStoneEx = 4,
    ThunderStorm = 8,
    Thunder = 16,
    Reflect = 32,
    All = -1
};
template <> inline constexpr bool IsFlags<DamageTag> = true;

// Material of the weapon or object that hits.
enum class DamageMaterial { None, Blunt, Steel, Retreat, Projectile, Fire, Lightning };

// Kinds of targets. `TargetDetect` turns them into layers.
enum class TargetFilter {
    None = 0,
    Player = 1,
    Monster = 2,
    Trap = 4,
    Destructible = 8,
    All = -1,
    PlayerTarget = Monster | Trap | Destructible,
    MonsterTarget = Player | Trap,
    TrapTarget = Player | Monster,
    DestructibleTarget = Monster
};
template <> inline constexpr bool IsFlags<TargetFilter> = true;

class DamageTagExtension {
public:
    static constexpr bool HasTag(DamageTag tag, DamageTag target) { return HasAll(tag, target); }
};

}  // namespace Ashvane
