#pragma once

#include "core/helpers/Flags.h"

namespace Ashvane {

// What kind of action deals a hit. The attacks have the numbers of their `Tables::SkillType`.
enum class DamageType {
    None,
    NormalAttack,
    SpecialAttack,
    Godlike,
    DashNormalAttack,
    DashSpecialAttack,
    Trap,
    Reflect,
    Retreat  // knocked back into something
};

// What marks a hit for the abilities that answer to it.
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

// What the hitting thing is made of.
enum class DamageMaterial { None, Blunt, Steel, Retreat, Projectile };

// Whom a hit may strike. See `TargetDetect` for what comes of it.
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
