/*
 * Describes the effect fields of WishEffects by themselves.
 */
#pragma once

#include "engine/data/Describe.h"
#include "engine/scene/References.h"
#include "screens/choices/WishEffects.h"

DESCRIBE(Ashvane::WishEffects, (), OrangeEF, ZeusEF, HermesEF, HephaestusEF, AthenaEF);
