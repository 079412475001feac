#pragma once

#include "engine/data/Describe.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "screens/choices/WishCard.h"

DESCRIBE(Ashvane::WishCard, (), ImageSelected);
