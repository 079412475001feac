/*
 * Lists the names of the damage enumerations' values, which lets DamageResult::ToString print
 * them. A value added in DamageEnumerations.h needs its name here too.
 */
#pragma once

#include "combat/damage/DamageEnumerations.h"
#include "engine/data/Describe.h"

DESCRIBE_ENUM(Ashvane::DamageType, None, NormalAttack, SpecialAttack, Godlike, DashNormalAttack, DashSpecialAttack,
              Trap, Reflect, Retreat);
/* Combined values such as All are listed beside the single flags. */
DESCRIBE_FLAGS(Ashvane::DamageTag, None, FireBall, FireStone, FireStoneEx, ThunderStorm, Thunder, Reflect, All);
DESCRIBE_ENUM(Ashvane::DamageMaterial, None, Blunt, Steel, Retreat, Projectile, Fire, Lightning);
DESCRIBE_FLAGS(Ashvane::TargetFilter, None, Player, Monster, Trap, Destructible, All, PlayerTarget, MonsterTarget,
               TrapTarget, DestructibleTarget);
