#pragma once

#include "engine/data/Describe.h"
#include "engine/scene/References.h"
#include "levels/MonsterEFInstance.h"

DESCRIBE(Ashvane::MonsterEFInstance::AudioInfo, (), Delay, Audio, Volume);
DESCRIBE(Ashvane::MonsterEFInstance, (), EFObject, ThinScale, MidScale, FatScale, Duration, ActiveAudios,
         DestroyAudios);
