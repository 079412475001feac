/*
 * Describes the attributes by name for the data code. The list repeats the enumerators of
 * `AttributeType`, so a new attribute has to be entered in both places.
 */
#pragma once

#include "actors/AttributeType.h"
#include "engine/data/Describe.h"

DESCRIBE_ENUM(Ashvane::AttributeType, CurrentHealth, MaxHealth, MaxReliveCount, LeftReliveCount, MitigateOfActor,
              MitigateOfTrap, GodEnergyMultiplier, EvadeProbability, MoveSpeedMultiplier, DashDistanceMultiplier,
              MaxDashCount, GodEnergyRecover, GodEnergy, MaxGodEnergy, GodEnergyMultiplierOfMakeDamage,
              GodEnergyMultiplierOfCirt, GodEnergyMultiplierOfTakeDamage, ReflectPower, RetreatPower,
              DamageToShieldAddition);
