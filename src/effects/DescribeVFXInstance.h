/*
 * Lists the fields of the effect component and its sounds for the data code.
 */
#pragma once

#include "effects/VFXInstance.h"
#include "engine/data/Describe.h"

DESCRIBE(Ashvane::VFXInstance::AudioInfo, (), Delay, Audio, Volume, Loop, LoopInterval);
DESCRIBE(Ashvane::VFXInstance, (), LifeTime, DestroyTime, UseAnimator, ActiveAudios, DestroyAudios);
