/*
 * Describes the camera offset types by name for content data.
 */
#pragma once

#include "cameras/CameraOffsetType.h"
#include "engine/data/Describe.h"

DESCRIBE_ENUM(Ashvane::CameraOffsetType, NorthToSouth, EastToWest, NorthwestToSoutheast, NortheastToSouthwest,
              Distance);
