/*
 * Describes the flags of `ActorTag` by name for the data code.
 */
#pragma once

#include "actors/ActorTag.h"
#include "engine/data/Describe.h"

DESCRIBE_FLAGS(Ashvane::ActorTag, None, Unbeatable, Unmovable, SilenceAbility, ReflectAll, Transparency, Birth, Death,
               Relive, All);
