#pragma once

#include "engine/animation/Animator.h"
#include "engine/data/Describe.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/DamageElement.h"

DESCRIBE(Ashvane::DamageElement, (), Image, Text, Animator, AnimationTrans);
