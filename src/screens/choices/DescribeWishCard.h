/*
 * Describes the base card and its effects, which descriptions of derived cards build on.
 */
#pragma once

#include "engine/data/Describe.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "screens/choices/WishCard.h"

DESCRIBE(Ashvane::WishEffects, (), OrangeEF, ZeusEF, HermesEF, HephaestusEF, AthenaEF);
DESCRIBE(Ashvane::WishCard, (), EfDic, ImageSelected, ImageGod);
