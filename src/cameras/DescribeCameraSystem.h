#pragma once

#include "cameras/CameraSystem.h"
#include "engine/data/Describe.h"

DESCRIBE_ENUM(Ashvane::CameraSystem::CameraOffsetType, NorthToSouth, EastToWest, NorthwestToSoutheast,
              NortheastToSouthwest, Distance);
