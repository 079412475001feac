/*
 * Describes InteractiveObject's own fields once, for descriptions that name it as base.
 */
#pragma once

#include "engine/data/Describe.h"
#include "engine/scene/References.h"
#include "levels/objects/InteractiveObject.h"

DESCRIBE(Ashvane::InteractiveObject, (), InteractiveTips, ExtraInteractiveTips, TriggeredAnimators);
