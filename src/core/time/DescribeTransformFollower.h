/*
 * Describes the modes of `TransformFollower` by name for the engine's data code.
 */
#pragma once

#include "core/time/TransformFollower.h"
#include "engine/data/Describe.h"

DESCRIBE_ENUM(Ashvane::TransformFollower::Mode, None, Position, Rotation, PositionAndRotation, Scale, All);
